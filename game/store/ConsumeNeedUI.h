#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace game {

// One good on a sign: its icon, and how many there are.
struct ConsumeNeedUI {
  engine::Ref<engine::SceneObject> needRootObject;
  engine::Ref<engine::Image> resourceImage;
  engine::Ref<engine::Label> textResourceNeed;

  static auto Fields() {
    return engine::Fields<&ConsumeNeedUI::needRootObject, &ConsumeNeedUI::resourceImage,
                          &ConsumeNeedUI::textResourceNeed>();
  }

  int itemId = -1;
  int fullAmountNeed = 0;

  void SetImage(int itemId);
  void ReleaseImage();
};

}  // namespace game
