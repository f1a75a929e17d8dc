#pragma once

#include <set>
#include <string>

namespace game {

// What stores don't sell any more. A copy of the save that hasn't followed their new plans yet still has it,
// and is no further for that. Whoever changes the plans adds it while the code is loaded.
inline std::set<std::string>& GoneNodes() {
  static std::set<std::string> nodes;
  return nodes;
}

}  // namespace game
