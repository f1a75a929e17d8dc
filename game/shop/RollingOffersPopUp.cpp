#include "game/shop/RollingOffersPopUp.h"

#include "framework/ServerTimeHelper.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/Offers.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"

namespace game {
// ---- when the game offers it by itself

namespace {

using Saved = PlayerPrefsProperties;

bool AreOffersDueAtArrival() {
  constexpr double kLeastMinutes = 10;
  const auto& clock = framework::ServerTimeHelper::Instance();
  if (!EnableFeatureTable::EnablRollingOffer()) return false;
  if (!RollingOffersPopUp::IsInit()) RollingOffersPopUp::Init();
  return !EnableFeatureTable::EnableRedDotNotificationSystem() && Saved::IsRollingOfferUnlocked() &&
         Saved::CurrentFirstRollingOfferInfoIndex() < 1 && clock.IsServerTimeSynced() &&
         RollingOffersPopUp::IsFirstTimeShowing() &&
         (clock.ServerDateTime().Date() - Saved::LastRollingOfferShowingDate()).TotalMinutes() >=
             kLeastMinutes;
}
engine::FrameTask ShowOffers() {
  Saved::LastRollingOfferShowingDate.Set(framework::ServerTimeHelper::Instance().ServerDateTime().Date());
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(PopUpType::RollingOffer);
  co_await BasePopup::UntilClosed(PopUpType::RollingOffer);
}
const Offer offersAtArrival{OfferMoment::Arrival, 50, &AreOffersDueAtArrival, &ShowOffers};

bool AreOffersNew() {
  return EnableFeatureTable::EnablRollingOffer() && GameConfigTable::CanShowRollingOffer() &&
         !Saved::IsRollingOfferUnlocked();
}
engine::FrameTask UnlockOffers() {
  Saved::IsRollingOfferUnlocked.Set(true);
  SideMenu::Refresh();
  co_return;
}
const Offer offersAfterPurchase{OfferMoment::Purchase, 20, &AreOffersNew, &UnlockOffers};

}  // namespace

}  // namespace game
