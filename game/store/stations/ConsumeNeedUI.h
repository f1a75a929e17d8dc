#pragma once

#include "engine/ui/Label.h"
#include "game/store/stations/ResourceSign.h"

namespace game {

// A good on a sign, and how many of it there are: "3/8".
struct ConsumeNeedUI {
  engine::Ref<engine::SceneObject> needRootObject;
  engine::Ref<ResourceSign> resourceImage;
  engine::Ref<engine::Label> textResourceNeed;

  static auto Fields() {
    return engine::Fields<&ConsumeNeedUI::needRootObject, &ConsumeNeedUI::resourceImage,
                          &ConsumeNeedUI::textResourceNeed>();
  }

  int itemId = -1;
  int fullAmountNeed = 0;

  void Show(int newItemId, int amount, int fullAmount);
  // Also tells an Animator beside the root object how full that is, from 0 to 1, as "Fill".
  void SetAmount(int amount);
  // Larger while the player stands at it: by the flag "SizeUp" of an Animator beside the root object.
  void PlayAnim(bool isSizeUp);
  // Shakes itself once, like a head.
  void Refuse();
};

}  // namespace game
