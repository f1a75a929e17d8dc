#pragma once

#include <string>

namespace game {

// What stores don't sell any more. A copy of the save that hasn't followed their new plans yet still has it,
// and is no further for that.
struct GoneNodes {
  // For whoever changes the plans, while the code is loaded.
  static void Add(const std::string& node);
  static bool Has(const std::string& node);
};

}  // namespace game
