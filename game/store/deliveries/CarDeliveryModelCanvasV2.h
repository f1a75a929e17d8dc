#pragma once

#include "game/store/deliveries/TruckOrderUi.h"

namespace game {

// The order that a truck shows above itself. It stands beside the truck's model, and so knows whether that is
// on the screen.
class CarDeliveryModelCanvasV2 : public TruckOrderUi {
 public:
  engine::Ref<engine::SceneObject> display;

  static auto Fields() {
    return TruckOrderUi::Fields() + engine::Fields<&CarDeliveryModelCanvasV2::display>();
  }

  int Position = -1;  // of its truck

  void InitUi(int position);
  void UpdateAmount();
  void UpdateTimerText();
  // The truck leaves, and its place is another one's.
  void Hide();

  void OnBecameVisible() override { SetIsVisible(true); }
  void OnBecameInvisible() override { SetIsVisible(false); }

 private:
  void SetIsVisible(bool isVisible) const;
};

}  // namespace game
