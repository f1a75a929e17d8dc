#pragma once

#include "engine/ui/Label.h"

namespace game {

// Over the player, once he can carry more: how much it was, and how much it is now. It waits until no popup
// hides him.
class CapacityGain : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> sign;  // goes away by itself
  engine::Ref<engine::Label> beforeText;
  engine::Ref<engine::Label> nowText;

  static auto Fields() {
    return engine::Fields<&CapacityGain::sign, &CapacityGain::beforeText, &CapacityGain::nowText>();
  }

  void OnStart() override;

 private:
  engine::FrameTask Watch();
};

}  // namespace game
