#pragma once

#include "engine/ui/Group.h"
#include "game/ads/RvButtonUI.h"
#include "game/ads/SkipItOrGemButton.h"

namespace game {

// A video, and beside it what pays instead.
class RvButtonGroup : public engine::Component {
 public:
  engine::Ref<SkipItOrGemButton> skipItOrGemButton;
  engine::Ref<RvButtonUI> rvButton;
  engine::Ref<engine::Group> canvasGroup;

  static engine::FieldList<RvButtonGroup> Fields();

  void SetInteractable(bool isInteractable) { canvasGroup->Interactable = isInteractable; }
  void SetEnable(bool isEnable);

  void OnEnabled() override;
};

}  // namespace game
