#pragma once

#include "engine/ui/Label.h"

namespace game {

// How long the car still waits, on its button at the side of the screen.
class CarExitTimer : public engine::Component {
 public:
  engine::Ref<engine::Label> text;

  static auto Fields() { return engine::Fields<&CarExitTimer::text>(); }

  // How long it is, in red once the car is in a hurry.
  static void Write(engine::Label& text);

  void OnCreated() override;

 private:
  void Update();
};

// The buttons of the menu that stand for the car or truck with an order.
class CarDeliveryMenu {
 public:
  // With `onlyTimer`, a button that is there stays when its time is taken out of sight.
  static void Show(bool isShown, bool onlyTimer);
};

}  // namespace game
