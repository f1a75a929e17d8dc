#pragma once

#include "game/store/ResourceProcessor.h"

namespace game {

// Where the customers of a restaurant are served.
class FoodCounter : public ResourceProcessor {
 public:
  bool IsCashierSet = false;

  std::vector<int> ConsumeTypes() const { return {}; }

  // Reserves room for one that is about to come, and says where.
  engine::SceneObject* ReturnFreeItemSlotPlace(int /*itemId*/) { return nullptr; }
  void AddItem(int /*itemId*/, engine::SceneObject& /*item*/) {}
  void OnWorkerFinishHandling() {}
};

}  // namespace game
