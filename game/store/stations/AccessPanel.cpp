#include "game/store/stations/AccessPanel.h"

#include "game/popups/BasePopup.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

const engine::Registered<AccessPanel> registeredAccessPanel;

constexpr float kRestSeconds = 0.5f;
constexpr float kRestSize = 1.25f;

}  // namespace

engine::FieldList<AccessPanel> AccessPanel::Fields() {
  return engine::Fields<&AccessPanel::scaleUpCurve, &AccessPanel::timerFill, &AccessPanel::fillSeconds>();
}

void AccessPanel::ScaleUp() {
  if (!scaleUpFrameTask) StartTask(scaleUpFrameTask, Fill());
}

void AccessPanel::Reset() {
  StopTask(scaleUpFrameTask);
  Show(0, kRestSize);
}

void AccessPanel::Show(float filled, float size) {
  if (timerFill) timerFill->SetLocalScale({1, filled, 1});
  Owner().SetLocalScale(glm::vec3(size));
}

engine::FrameTask AccessPanel::Fill() {
  for (float timer = 0; timer < fillSeconds; co_await engine::NextFrame()) {
    timer = BasePopup::IsAnyPopupOpened() ? 0 : timer + engine::Time::Delta();
    if (!WeakDevice::Is()) Show(timer / fillSeconds, scaleUpCurve.At(timer / fillSeconds));
  }
  Show(1, scaleUpCurve.At(1));
  scaleUpFrameTask = {};  // whoever is told may begin anew
  completeEvent();
  co_await engine::Seconds(kRestSeconds);
  if (!scaleUpFrameTask) Reset();
}

}  // namespace game
