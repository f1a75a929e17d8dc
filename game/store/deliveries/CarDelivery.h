#pragma once

#include <string>

#include "game/store/deliveries/CarDeliveryNeeds.h"

namespace game {

class CarDeliveryModelController;

// A car at the store, and its order.
struct CarDelivery {
  CarDeliveryNeeds Needs;
  engine::Ref<CarDeliveryModelController> ModelController;
  double CarExitTime = 0;        // when it loses patience; 0 until it has reached its place
  std::string CarExitTimerText;  // "2:05" until then
  bool IsInHurry = false;        // it leaves soon
  bool IsVisible = false;        // the player sees its order
  bool isPaid = false;
};

}  // namespace game
