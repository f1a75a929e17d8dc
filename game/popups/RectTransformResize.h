#pragma once

#include "engine/ui/Rect.h"

namespace game {

// Keeps a widget that much narrower than the screen, and no wider than it should be.
// Nothing in the game uses it yet.
class RectTransformResize : public engine::Component {
 public:
  engine::Ref<engine::Rect> targetRectTransform;
  float maxWidth = 0;  // 0 for none
  float minCanvasDistance = 0;
  bool updateOnStart = false;
  bool updateOnEnable = false;

  static auto Fields() {
    return engine::Fields<&RectTransformResize::targetRectTransform, &RectTransformResize::maxWidth,
                          &RectTransformResize::minCanvasDistance, &RectTransformResize::updateOnStart,
                          &RectTransformResize::updateOnEnable>();
  }

  void ResizeUI();

  void OnStart() override;
  void OnEnabled() override;
};

}  // namespace game
