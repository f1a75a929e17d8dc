#pragma once

#include "engine/scene/Assets.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

// Where the player collects what his stores have earned: a row for each.
class IdleIncomePanel : public BaseFunctionPopup {
 public:
  engine::TemplateRef idleIncomeElememt;
  engine::Ref<engine::SceneObject> scrollContant;

  static engine::FieldList<IdleIncomePanel> Fields();

  void OnStart() override;
};

}  // namespace game
