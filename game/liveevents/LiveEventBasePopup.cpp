#include "game/liveevents/LiveEventBasePopup.h"

#include "engine/base/Clock.h"
#include "game/liveevents/LiveEventAssetLoader.h"
#include "game/services/Localytics.h"

namespace game {

void LiveEventBasePopup::OnInfoButtonClick() {
  LiveEventManager& event = LiveEventManager::Instance();
  event.IsEventStarted() ? event.ShowCurrentEventPopup(LiveEventPopupType::Tutorial)
                         : event.ShowPreviousEventPopup(LiveEventPopupType::Tutorial);
}

void LiveEventBasePopup::ReturnPopupToPool() {
  Owner().Destroy();
  LiveEventAssetLoader::Instance().ReleaseLiveEventPopup(eventName, liveEventPopupType);
}

std::string LiveEventBasePopup::LogName() const {
  switch (liveEventPopupType) {
    case LiveEventPopupType::PreReg: return "live_event_reminder";
    case LiveEventPopupType::EventPopup: return "live_event_pop_up";
    case LiveEventPopupType::Result: return "live_event_result";
    case LiveEventPopupType::Leaderboard: return "live_event_leaderboard";
    case LiveEventPopupType::Tutorial: return "live_event_tutorial";
    case LiveEventPopupType::Shop: return "live_event_token_shop";
    case LiveEventPopupType::EnergyShop: break;
  }
  return "energy_shop_popup";
}

void LiveEventBasePopup::LogConfirm(const std::string& choice) const {
  const float shownTime = static_cast<float>(engine::Clock::RealSeconds()) - startTime();
  Localytics::Log_InteractWithPopUp("confirm", LogName(), choice, LogSource(), 0, shownTime, "none");
}

}  // namespace game
