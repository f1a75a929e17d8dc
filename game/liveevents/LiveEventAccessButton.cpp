#include "game/liveevents/LiveEventAccessButton.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/liveevents/LiveEventAccessManager.h"
#include "game/liveevents/LiveEventEvents.h"
#include "game/popups/PopupEvents.h"
#include "game/texts/TimeLeft.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<LiveEventAccessButton> registeredLiveEventAccessButton;

}  // namespace

void LiveEventAccessButton::OnEnabled() {
  StartTask(UpdateTimer());
}

void LiveEventAccessButton::OnCLickAutoPathButton() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  const auto* access = LiveEventAccessManager::Instance();
  if (access && access->HasEntrance() && !access->IsPlayerIn()) EventCenter::PostEvent<OnWalkToLiveEvent>();
}

std::string LiveEventAccessButton::TextOf(engine::TimeSpan left) {
  return left.Days() >= 1
             ? TimeLeft::Text(left)
             : engine::Format("{0:00}:{1:00}:{2:00}", left.Hours(), left.Minutes(), left.Seconds());
}

engine::FrameTask LiveEventAccessButton::UpdateTimer() {
  while (true) {
    const LiveEventManager& event = LiveEventManager::Instance();
    if (event.IsEventStarted()) liveEventTimerText->Text = TextOf(event.GetCurrentEventRemainingTime());
    co_await engine::Seconds(1);
  }
}

}  // namespace game
