#pragma once

#include "engine/scene/Component.h"

namespace game {

// Where a car is going to stand. It knows whether the player is in the way.
class CarDeliveryArea : public engine::Component {
 public:
  static engine::FieldList<CarDeliveryArea> Fields() { return {}; }

  bool IsPlayerIn = false;

  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;
};

}  // namespace game
