#include "game/hud/AppUpdatePopUp.h"

#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "game/terms/Events.h"
#include "platform/Browser.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<AppUpdatePopUp> registeredAppUpdatePopUp;

}  // namespace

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
  EventCenter::PostEvent<OnClosePopupEvent>();
  CheckIfCloseLastPopup();
  HideAndReturn(engine::Callback<>::To<&EventCenter::PostEvent<CheckIfShowPopupEvent>>());
}

void AppUpdatePopUp::OnClickAcceptButton() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  platform::Browser::Open(framework::GlobalContext::Environment().CurrentPlatform().storeUrl);
}

}  // namespace game
