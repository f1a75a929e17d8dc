#pragma once

#include "engine/base/Curve.h"
#include "engine/base/WrittenTypes.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Group.h"
#include "game/stage/MonoInstance.h"

namespace game {

// Takes the whole interface out of sight while there is something else to look at, and brings it back.
class CanvasFader : public MonoInstance<CanvasFader> {
 public:
  engine::Ref<engine::Canvas> canvas;
  engine::Ref<engine::Group> canvasGroup;
  engine::Curve fadeInCanvasCurve{{0, 0}, {1, 1}};  // opacity over the time of a fade
  engine::Curve fadeOutCanvasCurve{{0, 1}, {1, 0}};

  static auto Fields() {
    return engine::Fields<&CanvasFader::canvas, &CanvasFader::canvasGroup, &CanvasFader::fadeInCanvasCurve,
                          &CanvasFader::fadeOutCanvasCurve>();
  }

  // Lasts a second. Without `enableFade` nothing is seen of it.
  engine::FrameTask C_FadeCanvas(bool isIn, bool enableFade);
  void ResetCanvas();
  bool IsHidingUi() const { return canvasGroup->Alpha != 1; }
  void SetAllUIVisible(bool isVisible) { canvas->SetEnabled(isVisible); }
};

}  // namespace game
