#pragma once

#include <vector>

#include "game/store/deliveries/CarDeliveryBtnNeedUi.h"

namespace game {

struct CarDeliveryNeeds;

// What a truck wants, what it pays, and how long it waits: above the truck itself, and at the edge of the
// screen while it is out of sight.
class TruckOrderUi : public engine::Component {
 public:
  engine::Ref<engine::Label> remainTimerText;
  engine::Ref<engine::Label> cashAmountText;
  std::vector<engine::Ref<CarDeliveryBtnNeedUi>> carDeliveryBtnNeedUis;

  static auto Fields() {
    return engine::Fields<&TruckOrderUi::remainTimerText, &TruckOrderUi::cashAmountText,
                          &TruckOrderUi::carDeliveryBtnNeedUis>();
  }

  void UpdateTimerText(const std::string& text) { remainTimerText->Text = text; }

 protected:
  void ShowOrder(const CarDeliveryNeeds& order);
};

}  // namespace game
