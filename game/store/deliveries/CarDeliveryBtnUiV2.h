#pragma once

#include "game/store/deliveries/TruckOrderUi.h"

namespace game {

// The order of the first truck, among the buttons at the side of the screen.
class CarDeliveryBtnUiV2 : public TruckOrderUi {
 public:
  engine::Ref<engine::SceneObject> normalCashUi;
  engine::Ref<engine::SceneObject> liveEventCashUi;

  static auto Fields() {
    return TruckOrderUi::Fields() +
           engine::Fields<&CarDeliveryBtnUiV2::normalCashUi, &CarDeliveryBtnUiV2::liveEventCashUi>();
  }

  void OnCreated() override;
  void OnEnabled() override { UpdateUi(); }

 private:
  void UpdateUi();
};

}  // namespace game
