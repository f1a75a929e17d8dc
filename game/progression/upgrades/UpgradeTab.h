#pragma once

#include "engine/ui/Icon.h"
#include "engine/ui/Image.h"

namespace game {

// A tab of a panel for upgrades, with a picture for itself chosen and one for the other chosen.
class UpgradeTab : public engine::Component {
 public:
  engine::Ref<engine::Image> onButton;
  engine::Ref<engine::Image> offButton;
  engine::IconRef onSprite;
  engine::IconRef offSprite;

  static engine::FieldList<UpgradeTab> Fields();

  void OnEnabled() override;
};

}  // namespace game
