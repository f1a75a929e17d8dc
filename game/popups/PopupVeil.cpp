#include "game/popups/PopupVeil.h"

#include "framework/EventCenter.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupAnimationController.h"
#include "game/popups/PopupEvents.h"

namespace game {
namespace {

const engine::Registered<PopupVeil> registeredPopupVeil;

constexpr engine::Color kThere{1, 1, 1, 1};
constexpr engine::Color kGone{1, 1, 1, 0};
constexpr float kFadeSeconds = 0.3f;

// Some make room for the one before them.
bool IsSeen(const BasePopup& popup) {
  const PopupAnimationController* look = popup.animationController.Get();
  return !look || !look->canvasGroup || look->canvasGroup->Alpha > 0;
}

}  // namespace

void PopupVeil::OnStart() {
  framework::EventCenter::RegisterEvent<OnFrontPopupChangedEvent, &PopupVeil::Place>(this);
}

void PopupVeil::Place() {
  if (!IsRunning()) return;  // the game ends
  const auto& popups = BasePopup::InFront();
  const size_t num = popups.size();
  const engine::SceneObject* front = num > 1 ? &popups[num - 1]->Owner() : nullptr;
  const bool isNeeded = front && front->Parent() == veil->Owner().Parent() && IsSeen(*popups[num - 2]);
  if (isNeeded) {
    // Below all of them first: the place of the one in front counts it, or doesn't, by where it has been.
    veil->Owner().SetSiblingIndex(0);
    veil->Owner().SetSiblingIndex(front->SiblingIndex() - 1);
  }
  if (std::exchange(isShown_, isNeeded) != isNeeded) Show(isNeeded);
}

void PopupVeil::Show(bool isShown) {
  veil->TakesTouches = isShown;
  catcher->Interactable = false;
  StopTask(fading_);
  StartTask(fading_, isShown ? FadeIn() : FadeOut());
}

// A second tap on the button that opened the popup in front doesn't close it.
engine::FrameTask PopupVeil::FadeIn() {
  if (!veil->Owner().IsActiveSelf()) veil->FadeTo(kGone);
  veil->Owner().SetActive(true);
  veil->FadeTo(kThere, kFadeSeconds);
  co_await engine::RealSeconds(kFadeSeconds);
  catcher->Interactable = true;
}

engine::FrameTask PopupVeil::FadeOut() {
  veil->FadeTo(kGone, kFadeSeconds);
  co_await engine::RealSeconds(kFadeSeconds);
  veil->Owner().SetActive(false);
}

}  // namespace game
