#include "game/hud/AppUpdatePopUp.h"

#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/services/ApplicationUserDetect.h"
#include "game/stage/Offers.h"
#include "game/terms/PopUpType.h"
#include "platform/Browser.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<AppUpdatePopUp> registeredAppUpdatePopUp;

}  // namespace

void AppUpdatePopUp::SetPopupType() {
  popUpType = PopUpType::AppUpdate;
}

void AppUpdatePopUp::ShowPopUp(bool isForced, engine::Callback<> onClose) {
  isForceUpdate = isForced;
  closeBtn->SetActive(!isForced);
  BasePopup::ShowPopUp({}, std::move(onClose));
}

void AppUpdatePopUp::OnClickCloseButton() {
  if (!isForceUpdate) OnClickRejectButton();
}

void AppUpdatePopUp::OnClickRejectButton() {
  if (std::exchange(isClosing, true)) return;
  // Else every store that he comes to would ask him again.
  if (auto* user = ApplicationUserDetect::Instance()) user->PutUpdateOff();
  EventCenter::PostEvent<OnClosePopupEvent>();
  CheckIfCloseLastPopup();
  HideAndReturn();
}

void AppUpdatePopUp::OnClickAcceptButton() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  platform::Browser::Open(framework::GlobalContext::Environment().CurrentPlatform().storeUrl);
}

// ---- how the game opens it

void UIManager::ShowAppUpdatePopUp(bool isForceUpdate, Callback onClose) {
  Fetch<AppUpdatePopUp>(PopUpType::AppUpdate, onClose,
                        [=](AppUpdatePopUp& popup) { popup.ShowPopUp(isForceUpdate, onClose); });
}

// ---- when the game offers it by itself

namespace {

using Update = ApplicationUserDetect::AppUpdateResultEnum;

Update FindUpdate() {
  const auto* user = ApplicationUserDetect::Instance();
  return user ? user->AppUpdateResult() : Update::None;
}
bool MayUpdateBeThere() {
  return FindUpdate() != Update::Success && FindUpdate() != Update::Fail;
}
engine::FrameTask ShowUpdate() {
  UIManager::Instance()->ShowAppUpdatePopUp(FindUpdate() == Update::ForceUpdate);
  co_await BasePopup::UntilClosed(PopUpType::AppUpdate);
}
engine::FrameTask ShowLateUpdate() {
  co_await engine::Until(
      [] { return FindUpdate() != Update::None && !Offers::IsShowing(OfferMoment::Arrival); });
  const bool mayWait = FindUpdate() != Update::ForceUpdate && !Offers::IsStillToBeGreeted();
  if (MayUpdateBeThere() && !mayWait) co_await ShowUpdate();
}
// The way to the store may be shorter than that to the backend. Then the player begins, and is told once the
// answer is there; when that takes long, and he can go on without it, not before he comes again.
engine::FrameTask LookForUpdate() {
  if (FindUpdate() != Update::None) {
    co_await ShowUpdate();
  } else {
    Offers::Instance()->StartTask(ShowLateUpdate());
  }
}
const Offer updateAtArrival{OfferMoment::Arrival, 0, &MayUpdateBeThere, &LookForUpdate, Manner::AtOnce};

}  // namespace

}  // namespace game
