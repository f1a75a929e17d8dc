#include "game/liveevents/LiveEventBasePopup.h"

#include "game/liveevents/LiveEventAssetLoader.h"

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

std::string LiveEventBasePopup::Name() const {
  const std::string type = engine::EnumText(liveEventPopupType);
  return type.starts_with("Event") ? type : "Event" + type;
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

}  // namespace game
