#pragma once

#include "engine/scene/Assets.h"
#include "game/popups/BaseFunctionPopup.h"
#include "game/terms/GachaBoxType.h"

namespace game {

// What a box can hold, and how likely each kind of it is.
class DropRatePopup : public BaseFunctionPopup {
 public:
  GachaBoxType boxType{};
  engine::Ref<engine::SceneObject> list;
  engine::TemplateRef row;

  static engine::FieldList<DropRatePopup> Fields();

  void OnStart() override;
};

}  // namespace game
