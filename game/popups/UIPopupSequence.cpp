#include "game/popups/UIPopupSequence.h"

#include "engine/scene/Time.h"

namespace game {
namespace {

const engine::Registered<UIPopupSequence> registeredUIPopupSequence;

void SetSize(const engine::Rect& item, float size) {
  item.Owner().SetLocalScale(glm::vec3(size));
}

}  // namespace

engine::FieldList<UIPopupSequence> UIPopupSequence::Fields() {
  return engine::Fields<&UIPopupSequence::_popupCurve, &UIPopupSequence::_delayTimeToPlay,
                        &UIPopupSequence::_duration, &UIPopupSequence::_interval,
                        &UIPopupSequence::_popItems>();
}

void UIPopupSequence::OnEnabled() {
  for (const auto& item : _popItems) {
    if (item) SetSize(*item, 0);
  }
  PlaySequence();
}

void UIPopupSequence::PlaySequence() {
  StopAllTasks();
  StartTask(C_PlaySequence());
}

engine::FrameTask UIPopupSequence::C_PlaySequence() {
  co_await engine::Seconds(_delayTimeToPlay);
  for (const auto& item : _popItems) {
    if (!item) continue;
    StartTask(C_AnimateItem(item));
    co_await engine::Seconds(_interval);
  }
}

engine::FrameTask UIPopupSequence::C_AnimateItem(engine::Ref<engine::Rect> item) {
  for (float timer = 0; timer < _duration && item; co_await engine::NextFrame()) {
    timer += engine::Time::Delta();
    SetSize(*item, _popupCurve.At(timer / _duration));
  }
  if (item) SetSize(*item, _popupCurve.At(1));
}

}  // namespace game
