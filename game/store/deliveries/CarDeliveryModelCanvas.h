#pragma once

#include <vector>

#include "engine/ui/Arrangements.h"
#include "game/store/deliveries/CarDeliveryNeedUiIndicator.h"

namespace game {

// The order that a car shows above its roof.
class CarDeliveryModelCanvas : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> happyObject;  // it leaves with all it wanted
  engine::Ref<engine::SceneObject> lateObject;   // or without, for it can't wait any longer
  engine::Ref<engine::SceneObject> deliveryUiDisplay;
  std::vector<engine::Ref<CarDeliveryNeedUiIndicator>> customerNeedUIs;
  engine::Ref<engine::Grid> needUisLayoutGroup;

  static auto Fields() {
    using C = CarDeliveryModelCanvas;
    return engine::Fields<&C::happyObject, &C::lateObject, &C::deliveryUiDisplay, &C::customerNeedUIs,
                          &C::needUisLayoutGroup>();
  }

  void SetUpDeliveryUiDisplay();
  void UpdateDeliveryUiDisplay();
  void ShowCarExitUi(bool isCompleted);
  void CloseDeliveryUiDisplay();
};

}  // namespace game
