#pragma once

#include "engine/scene/Assets.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

// Where the player collects what his stores have earned: a row for each.
class IdleIncomePanel : public BaseFunctionPopup {
 public:
  engine::TemplateRef idleIncomeElement;
  engine::Ref<engine::SceneObject> scrollContent;

  static engine::FieldList<IdleIncomePanel> Fields();

  void OnStart() override;
  void OnDisabled() override;
};

}  // namespace game
