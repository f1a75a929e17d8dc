#pragma once

#include "engine/motion/Animator.h"

namespace game {

class FoodProcessor;
class MainPlayerController;

// The first thing that a machine or an animal ever makes is a feast for it. The first machine of a store
// wants goods before it gives any, which is new to the player: he is led to them, and with them to it.
class FirstProduct : public engine::Component {
 public:
  engine::Ref<FoodProcessor> station;
  engine::Ref<engine::Animator> maker;  // has the trigger "Proud"; may be missing

  static auto Fields() { return engine::Fields<&FirstProduct::station, &FirstProduct::maker>(); }

  void OnStart() override;

 private:
  engine::FrameTask WaitForIt();
  void LeadThere(MainPlayerController& player) const;
  void Celebrate();
};

}  // namespace game
