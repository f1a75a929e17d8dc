/*
 * Keeps the shared record of open popups and takes each through its life. OnEnabled enters it in
 * the record and locks the player's movement if needed; CheckIfCloseLastPopup takes it from the
 * front when closing begins; HideAndReturn plays it out and gives it to the pool. OnDisabled
 * undoes the counts and calls back whoever opened it. Popups that leave the player free enter
 * through OpenBesideGame instead.
 */
#include "game/popups/BasePopup.h"

#include "engine/base/Clock.h"
#include "engine/base/PerRun.h"
#include "framework/EventCenter.h"
#include "framework/UtilityApi.h"
#include "game/popups/PopupAnimationController.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/PopupPool.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/StageEvents.h"
#include "game/tables/PopupConfigTable.h"

namespace game {
namespace {

using framework::EventCenter;

// The counts and lists drop a popup at different moments: inFront when closing begins, num and
// holding when it is disabled, and list last, after its close callback.
struct OpenPopups {
  std::vector<BasePopup*> list;  // in the order in which they opened
  int num = 0;
  int holding = 0;  // the player
  std::vector<const BasePopup*> inFront{};
  float clickOpenTime = 0;
  float startTime = 0;
};
engine::PerRun<OpenPopups> open;

float Now() {
  return static_cast<float>(engine::Clock::RealSeconds());
}

}  // namespace

engine::FieldList<BasePopup> BasePopup::Fields() {
  return engine::Fields<&BasePopup::animationController>();
}

std::string BasePopup::Name() const {
  return engine::EnumText(popUpType);
}

int BasePopup::PopupNum() {
  return open->num;
}
bool BasePopup::IsAnyPopupOpened() {
  return !open->list.empty();
}
BasePopup* BasePopup::LastOpened() {
  return IsAnyPopupOpened() ? open->list.back() : nullptr;
}
BasePopup* BasePopup::LastThatHoldsPlayer() {
  // Searches from the newest down, so a popup that leaves the player free is passed over for the
  // one below that holds him.
  const auto popup = std::find_if(open->list.rbegin(), open->list.rend(),
                                  [](const BasePopup* other) { return other->HoldsPlayer(); });
  return popup == open->list.rend() ? nullptr : *popup;
}
const std::vector<const BasePopup*>& BasePopup::InFront() {
  return open->inFront;
}
float BasePopup::ClickOpenTime() {
  return open->clickOpenTime;
}
void BasePopup::StampClickOpenTime() {
  open->clickOpenTime = Now();
}
float BasePopup::startTime() {
  return open->startTime;
}
void BasePopup::StampStartTime() {
  open->startTime = Now();
}
float BasePopup::SecondsSinceClick() {
  return Now() - ClickOpenTime();
}
float BasePopup::SecondsShown() {
  return Now() - startTime();
}

void BasePopup::CloseLastPopup() {
  if (BasePopup* last = LastOpened()) last->OnClickCloseButton();
}

void BasePopup::SetAllInteractable(bool isInteractable) {
  EventCenter::PostEvent(SetPopupCanvasInteractableEvent{.IsInteractable = isInteractable});
}

engine::FrameTask BasePopup::UntilClosed(PopUpType type) {
  // A missing pool counts as closed too, or a task could wait forever once the pool has gone.
  co_await engine::Until([type] { return !PopupPool::Instance() || !PopupPool::Instance()->IsOut(type); });
}

void BasePopup::OnCreated() {
  SetPopupType();
  if (PopupConfigTable::Instance().IsCloseByTapOutside(popUpType)) {
    // The word struct is needed because the method of the same name hides the event type inside
    // this class.
    EventCenter::RegisterEvent<struct OnClickPopupBackground, &BasePopup::OnClickPopupBackground>(this);
  }
  EventCenter::RegisterEvent<OnClickPopupBackButton, &BasePopup::OnClickMenuBackButton>(this);
}

void BasePopup::OnEnabled() {
  // Entering the overworld or a reload sends the popup straight back to the pool, without the hide
  // animation. OnDisabled takes both registrations away again.
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &BasePopup::ReturnPopupToPool>(this);
  EventCenter::RegisterEvent<CleanReloadEvent, &BasePopup::ReturnPopupToPool>(this);
  ++open->num;
  if (HoldsPlayer()) {
    // Only the step from 0 to 1 locks movement, and only the step back to 0 in OnDisabled frees
    // it. With two popups holding him, closing one goes from 2 to 1 and he stays locked.
    if (open->holding++ == 0) GameJoystick::OnShowPopUpLockMovement(true);
    open->inFront.push_back(this);
    if (open->inFront.size() == 1) EventCenter::PostEvent<OnShowFirstPopupEvent>();
    EventCenter::PostEvent<OnFrontPopupChangedEvent>();
  }
  EventCenter::PostEvent<OnShowPopupEvent>();
  // Added after the events, so a listener that asks for LastOpened still gets the popup below.
  open->list.push_back(this);
}

void BasePopup::OpenBesideGame() {
  // Neither holding nor inFront is touched, so HoldsPlayer must return false in such a class;
  // otherwise OnDisabled would lower a count that was not raised here.
  ++open->num;
  EventCenter::PostEvent<OnShowPopUpWithoutLockMovementEvent>();
  open->list.push_back(this);
}

void BasePopup::OnDisabled() {
  // Still in front means that closing was not announced, as when the popup was returned to the
  // pool directly.
  if (std::ranges::find(open->inFront, this) != open->inFront.end())
    CheckIfCloseLastPopup();  // it went at once
  if (HoldsPlayer() && --open->holding == 0) GameJoystick::OnShowPopUpLockMovement(false);
  if (--open->num == 0) EventCenter::PostEvent<OnHideAllPopUpsEvent>();
  EventCenter::PostEvent<OnHidePopupEvent>();
  EventCenter::UnregisterEvent<OnEnterOverWorldEvent, &BasePopup::ReturnPopupToPool>(this);
  EventCenter::UnregisterEvent<CleanReloadEvent, &BasePopup::ReturnPopupToPool>(this);
  // At this point PopupNum no longer counts the popup, but the list still has it.
  framework::UtilityApi::SafeCallback(onCloseCallback);
  std::erase(open->list, this);
}

void BasePopup::ShowPopUp(engine::Callback<> onShow, engine::Callback<> onClose) {
  // Stored before the object is activated, so it is in place even if the popup is disabled again
  // right away.
  onCloseCallback = std::move(onClose);
  Owner().SetActive(true);
  onShow();
}

void BasePopup::ReturnPopupToPool() {
  if (PopupPool* pool = PopupPool::Instance()) pool->ReturnPopupToPool(popUpType, this);
}

void BasePopup::CheckIfCloseLastPopup() {
  // Erasing does nothing for a popup that isn't in front, but the events below are posted all the
  // same.
  std::erase(open->inFront, this);
  if (open->inFront.empty()) EventCenter::PostEvent<OnCloseAllPopupEvent>();
  EventCenter::PostEvent<OnFrontPopupChangedEvent>();
}

void BasePopup::HideAndReturn(engine::Callback<> afterwards) {
  const engine::Callback<> back(this, [this, afterwards = std::move(afterwards)] {
    ReturnPopupToPool();
    afterwards();
  });
  // Without an animation controller the popup goes back to the pool at once, and afterwards runs
  // in the same call.
  animationController ? animationController->PlayHideAnimation(back) : back();
}

void BasePopup::OnClickPopupBackground() {
  // Popups below hear the same tap. One that is closing stays in the list until it is disabled, so
  // further taps during its animation don't reach the next one.
  if (LastOpened() == this) OnClickCloseButton();
}

void BasePopup::OnClickMenuBackButton(OnClickPopupBackButton& event) {
  if (event.PopupType == popUpType) OnClickCloseButton();
}

}  // namespace game
