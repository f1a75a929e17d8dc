#include "game/spin/DailySpinPopUp.h"

#include "framework/ServerTimeHelper.h"
#include "game/popups/MenuEntry.h"
#include "game/popups/SideMenu.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/Offers.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"

namespace game {

void DailySpinPopUp::PrepareSpinSeedsAndRewardValue() {}

// ---- when the game offers it by itself

namespace {

using Saved = PlayerPrefsProperties;

engine::FrameTask ShowSpin() {
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(PopUpType::DailySpin);
  co_await BasePopup::UntilClosed(PopUpType::DailySpin);
}

// Once a day, unless red dots say it.
bool IsSpinDueAtArrival() {
  const auto& clock = framework::ServerTimeHelper::Instance();
  if (!PopupPool::Has(PopUpType::DailySpin)) return false;
  if (!DailySpinPopUp::IsInit()) DailySpinPopUp::PrepareSpinSeedsAndRewardValue();
  return !EnableFeatureTable::EnableRedDotNotificationSystem() && DailySpinPopUp::IsInit() &&
         Saved::IsDailySpinUnlocked() && !Saved::IsAllDailySpinTimeSpent() && clock.IsServerTimeSynced() &&
         Saved::LastDailySpinShowingDate() != clock.ServerDateTime().Date();
}
engine::FrameTask ShowTodaysSpin() {
  Saved::LastDailySpinShowingDate.Set(framework::ServerTimeHelper::Instance().ServerDateTime().Date());
  co_await ShowSpin();
}
const Offer spinAtArrival{OfferMoment::Arrival, 60, &IsSpinDueAtArrival, &ShowTodaysSpin};

bool IsSpinNew() {
  return PopupPool::Has(PopUpType::DailySpin) && GameConfigTable::CanShowDailySpin() &&
         !Saved::IsDailySpinUnlocked();
}
engine::FrameTask UnlockSpin() {
  Saved::IsDailySpinUnlocked.Set(true);
  SideMenu::Refresh();
  co_await ShowSpin();
}
const Offer spinAfterPurchase{OfferMoment::Purchase, 60, &IsSpinNew, &UnlockSpin};

bool IsSpinUnlocked() {
  return Saved::IsDailySpinUnlocked();
}
const MenuEntry spinEntry{
    {.name = "DailySpin", .opens = PopUpType::DailySpin, .order = 50, .isShown = &IsSpinUnlocked}};

}  // namespace

}  // namespace game
