#include "game/store/people/CustomerNeed.h"

#include "engine/base/Random.h"
#include "engine/base/Text.h"

namespace game {

void CustomerNeed::Collect(const std::vector<engine::SceneObject*>& items) {
  const int num = static_cast<int>(items.size());
  NeedResourcesAmount -= num;
  CollectedResourcesAmount += num;
  filledResourceItems.insert(filledResourceItems.end(), items.begin(), items.end());
}

std::string CustomerNeed::ToText() const {
  return engine::Format("[{0}]: {1}/ {2}", ResourceId, CollectedResourcesAmount, TotalNeedResourcesAmount());
}

int CustomerNeed::GetRandomResourceId(const std::vector<int>& itemIds) {
  if (itemIds.empty()) return -1;
  return itemIds[engine::Random::Shared().Range(0, static_cast<int>(itemIds.size()))];
}

}  // namespace game
