#pragma once

#include "game/store/ResourceProcessor.h"

namespace game {

// Where the customers of a restaurant are served.
class FoodCounter : public ResourceProcessor {
 public:
  bool IsCashierSet = false;

  std::vector<int> ConsumeTypes() const { return {}; }
};

}  // namespace game
