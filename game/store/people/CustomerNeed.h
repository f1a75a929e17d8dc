#pragma once

#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

namespace game {

// A line of an order: a good, and how many of it.
struct CustomerNeed {
  int ResourceId = -1;
  int NeedResourcesAmount = 0;  // still
  int CollectedResourcesAmount = 0;
  std::vector<engine::Ref<engine::SceneObject>> filledResourceItems;  // those that were collected

  int TotalNeedResourcesAmount() const { return NeedResourcesAmount + CollectedResourcesAmount; }
  bool IsFulfilled() const { return NeedResourcesAmount <= 0; }
  // Some of it has come.
  void Collect(const std::vector<engine::SceneObject*>& items);
  // "[10]: 1/ 3"
  std::string ToText() const;

  // Any of them; -1 when there are none.
  static int GetRandomResourceId(const std::vector<int>& itemIds);
};

}  // namespace game
