#include "game/liveevents/LiveEventReminderPopup.h"

#include "framework/EventCenter.h"
#include "game/popups/PopupEvents.h"
#include "game/texts/TimeLeft.h"

namespace game {
namespace {

const engine::Registered<LiveEventReminderPopup> registeredLiveEventReminderPopup;

}  // namespace

void LiveEventReminderPopup::OnEnabled() {
  LiveEventBasePopup::OnEnabled();
  const engine::TimeSpan left = LiveEventManager::Instance().GetNextEventStartRemainTime();
  TimeLeft::PutDays(*eventStartTimeText, left, "LiveEventRemainTime");
  UpdateButton();
}

void LiveEventReminderPopup::OnClickReminderButton() {
  framework::EventCenter::PostEvent<OnUIInteractEvent>();
  LogChoice("register");
  LiveEventManager::Instance().SaveRegisterLiveEvent();
  UpdateButton();
}

void LiveEventReminderPopup::UpdateButton() {
  const bool isRegistered = LiveEventManager::Instance().IsRegistered();
  registerButton->SetActive(!isRegistered);
  registered->SetActive(isRegistered);
}

}  // namespace game
