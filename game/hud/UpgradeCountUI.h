#pragma once

#include "engine/ui/Label.h"

namespace game {

// The red dot on the upgrade button: how many upgrades the player can pay for. A finger taps on the button
// while somebody could work for him.
class UpgradeCountUI : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> redDot;
  engine::Ref<engine::Label> numberText;
  engine::Ref<engine::SceneObject> hireHint;

  static auto Fields() {
    return engine::Fields<&UpgradeCountUI::redDot, &UpgradeCountUI::numberText, &UpgradeCountUI::hireHint>();
  }

  void OnEnabled() override;
  void OnSeen() override;

 private:
  engine::FrameTask PointAtHelpers();

  double nextLook_ = 0;
};

}  // namespace game
