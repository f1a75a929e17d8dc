#pragma once

#include <string>
#include <vector>

namespace app {

// What can be wrong with the interface as it is shown just now, in the player's language and on his screen.
class InterfaceCheck {
 public:
  // A line each: texts that are cut, too small, beside their plate or in another language, and buttons that
  // no finger gets to.
  static std::vector<std::string> FindFaults();
};

}  // namespace app
