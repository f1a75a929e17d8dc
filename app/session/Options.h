#pragma once

#include <cstdint>
#include <glm/glm.hpp>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/base/DateTime.h"

namespace app {

// Something on the command line or in a script makes no sense. The program says the sentence and ends with 2.
class UsageError : public std::runtime_error {
 public:
  using std::runtime_error::runtime_error;
};

struct Options {
  bool isHeadless = false;
  bool isHelpAsked = false;
  bool isVerbose = false;
  std::optional<uint64_t> seed;
  std::optional<engine::DateTime> date;  // on which a run without a window begins
  std::string dataFolder;
  std::string script;
  std::string scene;
  std::string pictures;            // where a script leaves them, unless it names a folder
  std::optional<glm::ivec2> size;  // else what suits the screen

  // Throws a UsageError.
  static Options Parse(const std::vector<std::string>& arguments);
  static std::string Help();
};

}  // namespace app
