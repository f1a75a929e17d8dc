#pragma once

#include <vector>

#include "game/stage/MonoInstance.h"

namespace game {

// The way of the truck that brings a good.
struct CarPositionDetails {
  int ProduceTypeId = -1;
  engine::Ref<engine::SceneObject> CarEnterPoint;  // it shows up here
  engine::Ref<engine::SceneObject> CarWaitPoint;   // here it is unloaded
  engine::Ref<engine::SceneObject> CarExitPoint;

  static auto Fields() {
    using P = CarPositionDetails;
    return engine::Fields<&P::ProduceTypeId, &P::CarEnterPoint, &P::CarWaitPoint, &P::CarExitPoint>();
  }
};

// The ways of all trucks of a store.
class ItemDeliveryManager : public MonoInstance<ItemDeliveryManager> {
 public:
  std::vector<CarPositionDetails> carPositionDetailsList;

  static auto Fields() { return engine::Fields<&ItemDeliveryManager::carPositionDetailsList>(); }

  // None for a good that no truck brings.
  const CarPositionDetails* GetCarPositionDetails(int itemId) const;
};

}  // namespace game
