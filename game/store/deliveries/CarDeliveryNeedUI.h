#pragma once

#include "engine/ui/Bar.h"
#include "game/store/deliveries/CarDeliveryNeedUiIndicator.h"

namespace game {

// The same in the popup, with a bar that fills.
class CarDeliveryNeedUI : public CarDeliveryNeedUiIndicator {
 public:
  engine::Ref<engine::Bar> itemAmountFill;

  static auto Fields() {
    return CarDeliveryNeedUiIndicator::Fields() + engine::Fields<&CarDeliveryNeedUI::itemAmountFill>();
  }

  void SetAmount(int amount) override;
};

}  // namespace game
