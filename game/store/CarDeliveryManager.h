#pragma once

#include <string>

#include "game/shell/ManagerBase.h"

namespace game {

// Sends cars that wait for goods.
class CarDeliveryManager : public ManagerBase<CarDeliveryManager> {
 public:
  static auto Fields() { return ManagerBase::Fields() + engine::NoFields<CarDeliveryManager>(); }

  // They begin to come with a certain node.
  void CheckIfUnlockCarDelivery(const std::string& /*key*/) {}
};

}  // namespace game
