#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Result.h"

namespace engine {

struct CsvRecord {
  int line;  // where it begins, counted from 1
  std::vector<std::string> fields;
};

// Fields between commas; one in double quotes may hold commas, line ends and doubled quotes. Empty lines are
// skipped.
Result<std::vector<CsvRecord>> ReadCsv(std::string_view text);

}  // namespace engine
