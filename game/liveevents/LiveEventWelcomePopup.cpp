#include "game/liveevents/LiveEventWelcomePopup.h"

#include "framework/EventCenter.h"
#include "game/liveevents/LiveEventEvents.h"
#include "game/texts/TimeLeft.h"
#include "game/texts/Wording.h"

namespace game {
namespace {

const engine::Registered<LiveEventWelcomePopup> registeredLiveEventWelcomePopup;

}  // namespace

void LiveEventWelcomePopup::OnEnabled() {
  LiveEventBasePopup::OnEnabled();
  StartTask(UpdateRemainTime());
}

engine::FrameTask LiveEventWelcomePopup::UpdateRemainTime() {
  const LiveEventManager& event = LiveEventManager::Instance();
  while (event.IsEventStarted()) {
    const engine::TimeSpan left = event.GetCurrentEventRemainingTime();
    TimeLeft::PutDays(*remainTimeText, left, "LiveEventRemainTime");
    co_await engine::Seconds(1);
  }
  Wording::Put(*remainTimeText, "LiveEventEnded");
}

void LiveEventWelcomePopup::OnGoButtonClicked() {
  OnClickCloseButton();
  LogChoice("go_to_live_event");
  framework::EventCenter::PostEvent<OnWalkToLiveEvent>();
}

}  // namespace game
