#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Value.h"

namespace framework {

// Turns tables that people write, a CSV file each, into the text that the backend would answer with; see
// FlightServerResponseParser. What that form can't hold is an engine::ContentError with file and line.
//
//   pk_key,value
//   startMoney,50
class FlightWriter {
 public:
  // Whether tables need a key, which is then their first column: its name begins with "pk_".
  explicit FlightWriter(bool hasKeys = true) : hasKeys_(hasKeys) {}

  void AddTable(const std::string& name, std::string_view csv, const std::string& file);
  // All tables in a folder below `content/`, as `edit` gives them back.
  using Edit = std::function<std::string(const std::string& name, const std::string& csv)>;
  void AddFolder(const std::string& folder, const Edit& edit = {});

  bool IsEmpty() const { return summary_.empty(); }
  std::string Write(int flightNumber = 1) const;

 private:
  bool hasKeys_;
  engine::Value::List summary_;
};

}  // namespace framework
