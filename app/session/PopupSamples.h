#pragma once

#include <string>
#include <vector>

namespace app {

// Opens popups with something in them, for scripts and tests that look at them.
class PopupSamples {
 public:
  // As a script calls them: "Settings", "Warning".
  static std::vector<std::string> Names();
  // False when there is none of that name.
  static bool Open(const std::string& name);
};

}  // namespace app
