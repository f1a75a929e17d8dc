#pragma once

#include "engine/ui/Label.h"

namespace game {

// The red dot on the upgrade button: how many upgrades the player can pay for.
class UpgradeCountUI : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> redDot;
  engine::Ref<engine::Label> numberText;

  static auto Fields() { return engine::Fields<&UpgradeCountUI::redDot, &UpgradeCountUI::numberText>(); }

  void OnEnabled() override;

 private:
  engine::FrameTask Watch();
};

}  // namespace game
