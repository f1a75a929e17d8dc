/*
 * Fades a group's opacity along a curve over a second, and switches its touches before the first
 * frame of the fade.
 */
#include "game/stage/CanvasFader.h"

#include "game/terms/WeakDevice.h"

namespace game {
namespace {

const engine::Registered<CanvasFader> registeredCanvasFader;

constexpr float FADE_INTERVAL = 1;

}  // namespace

engine::FrameTask CanvasFader::C_FadeCanvas(bool isIn, bool enableFade) {
  const float end = isIn ? 1 : 0;
  if (enableFade) canvasGroup->BlocksTouches = isIn;  // nobody means a button that he can't see
  if (WeakDevice::Is()) {
    canvasGroup->Alpha = end;
    co_return;
  }
  const engine::Curve& curve = isIn ? fadeInCanvasCurve : fadeOutCanvasCurve;
  for (float time = 0; time < FADE_INTERVAL; time += engine::Time::Delta()) {
    co_await engine::NextFrame();
    if (enableFade) canvasGroup->Alpha = curve.At(time);
  }
  // The last sample is taken short of a full second, and IsHidingUi compares with exactly 1, so
  // the end is set by hand.
  if (enableFade) canvasGroup->Alpha = end;
}

void CanvasFader::ResetCanvas() {
  canvasGroup->Alpha = 1;
  canvasGroup->BlocksTouches = true;
}

}  // namespace game
