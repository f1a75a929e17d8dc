#include "game/shop/StarterPackPopUp.h"

#include "framework/ServerTimeHelper.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/save/LoginDay.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/shop/StarterPackIntroduction.h"
#include "game/shop/TimerManager.h"
#include "game/stage/Offers.h"
#include "game/stage/SceneLoader.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"

namespace game {
// ---- when the game offers it by itself

namespace {

using Saved = PlayerPrefsProperties;

bool IsPackDueAtArrival() {
  const auto& clock = framework::ServerTimeHelper::Instance();
  const bool isOnOffer = EnableFeatureTable::EnableShowStarterPackPopUp() &&
                         GameConfigTable::CanShowStarterPack() && !Saved::StarterPackIsPurchased() &&
                         clock.IsServerTimeSynced() &&
                         clock.ServerDateTime() <= Saved::StarterPackExpireTime();
  return isOnOffer && !SceneLoader::IsLiveEventLevel() &&
         (EnableFeatureTable::EnableStarterPackPopupShowAlways() || LoginDay::Today().isFirstLocal ||
          !StarterPackPopUp::isShowed());
}
engine::FrameTask ShowPack() {
  UIManager::Instance()->OpenPopUp(PopUpType::StarterPack);
  co_await BasePopup::UntilClosed(PopUpType::StarterPack);
}
const Offer packAtArrival{OfferMoment::Arrival, 90, &IsPackDueAtArrival, &ShowPack};

bool IsPackNew() {
  const StarterPackIntroduction* showcase = StarterPackIntroduction::Instance();
  return GameConfigTable::CanShowStarterPack() && EnableFeatureTable::EnableStarterPackIntro() &&
         !Saved::StarterPackIsPurchased() && showcase && !showcase->IsInit();
}
engine::FrameTask UnlockPack() {
  StarterPackIntroduction::Instance()->Init();
  if (auto* timers = TimerManager::Instance()) timers->OnStarterPackUnlock();
  SideMenu::Refresh();
  co_await ShowPack();
}
const Offer packAfterPurchase{OfferMoment::Purchase, 40, &IsPackNew, &UnlockPack};

}  // namespace

}  // namespace game
