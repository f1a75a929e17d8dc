#include "game/hud/UpdatePopup.h"

#include "game/hud/HudProperties.h"
#include "game/popups/UIManager.h"
#include "game/stage/Offers.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/PopUpType.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;

const engine::Registered<UpdatePopup> registeredUpdatePopup;

bool IsNewsDue() {
  return EnableFeatureTable::EnablePrestigeSystem() && !Saved::IsPrestigeUpdateIntroShown();
}
engine::FrameTask ShowNews() {
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(PopUpType::Update);
  Saved::IsPrestigeUpdateIntroShown.Set(true);
  co_await BasePopup::UntilClosed(PopUpType::Update);
}
const Offer newsAtArrival{OfferMoment::Arrival, 80, &IsNewsDue, &ShowNews, Manner::Novelty};

}  // namespace
}  // namespace game
