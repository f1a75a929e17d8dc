// Days that pass, and what the game remembers of them.

#include "framework/EventCenter.h"
#include "game/comeback/ComebackProperties.h"
#include "game/debug/DebugCommand.h"
#include "game/debug/DebugQuit.h"
#include "game/gacha/GachaProperties.h"
#include "game/gacha/VideoBoxConfig.h"
#include "game/pass/PassProperties.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/SessionProperties.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/ShopProperties.h"
#include "game/spin/SpinProperties.h"
#include "game/terms/PopUpType.h"
#include "game/wardrobe/WardrobeEvents.h"
#include "game/wardrobe/WardrobeProperties.h"

namespace game {
namespace {

using engine::DateTime;
using engine::TimeSpan;
using framework::EventCenter;
namespace Saved = PlayerPrefsProperties;

// Nothing else of a command happens when there is no such day.
void MoveBack(const SavedValue<DateTime>& date, TimeSpan span) {
  // Compares the distance to the earliest date before subtracting, so the result can't fall below
  // it. A date one day after Min can't go back two days and raises; one exactly two days after it
  // can, and becomes Min.
  if (date() - DateTime::Min() < span) throw std::runtime_error("there is no earlier day");
  date.Set(date() - span);
}

// Dates of past visits and of coming refreshes alike go to the earliest date. Until the game
// writes them anew, MoveBack has no room on them, so "days-away" and "next-gift" raise.
void ResetLogin() {
  for (const SavedValue<DateTime>* date :
       {&Saved::LastLoginDate, &Saved::DailySpinResetDate, &Saved::LastReceiveComebackRewardDate,
        &Saved::LastLocalLoginDate, &Saved::NanoTokenShopNextResetTime, &Saved::OutfitStoreNextRefreshTime}) {
    date->Set(DateTime::Min());
  }
  DebugQuit::Soon();
}

void ResetFirstLogin() {
  // Only this date moves: a last login on the 10th becomes one on the 8th, and the other dates of
  // visits stay.
  MoveBack(Saved::LastLoginDate, TimeSpan::FromDays(2));
}

void NextComebackReward() {
  // Stands first because it may raise, and then neither the mark nor the popup is touched.
  MoveBack(Saved::LastReceiveComebackRewardDate, TimeSpan::FromDays(1));
  Saved::ReceivedComebackReward.Set(false);
  // Opened directly, without asking IsRewardDue, so its conditions about the connection, the
  // server time and the tutorial are not checked here.
  Needed(UIManager::Instance()).OpenPopUp(PopUpType::ComebackReward);
}

void ResetBattlepassTutorial() {
  Saved::isFirstBattlepassSkip.Set(true);
  Saved::BattlePassTrackMedals.Set(150);
  // Both lists are emptied, the free one and the premium one, so no reward of the pass counts as
  // received.
  Saved::BattlePassF2PReceivedRewards.Set({});
  Saved::BattlePassPremiumReceivedRewards.Set({});
  DebugQuit::Soon();
}

void ClearPremiumState() {
  Saved::HasNoAds.Set(false);
  DebugQuit::Soon();
}

void ExpireStarterPack() {
  Saved::StarterPackHasExpired.Set(true);
  Saved::StarterPackExpireTime.Set(DateTime::Min());
  // Posted after both values are set, so that whoever listens already reads the expired state.
  EventCenter::PostEvent<OnStarterPackExpiredEvent>();
}

void RefreshGachaBoxesHalf() {
  Saved::TodayVideoBoxRvSkipCount.Set(0);
  // Half of the full wait, not of what is left: with a wait of 4 hours each call takes off 2, and
  // the second call has taken off all of it.
  MoveBack(Saved::NextVideoBoxUnlockTimer, TimeSpan::FromHours(VideoBoxConfig::CoolDownTime() / 2));
}

void RefreshTokenShop() {
  // The earliest date lies before any present time, so the reset is overdue; the event then
  // announces it. RefreshOutfitStore works the same way for its own store.
  Saved::NanoTokenShopNextResetTime.Set(DateTime::Min());
  EventCenter::PostEvent<OnTokenShopRefreshTimmer>();
}
void RefreshOutfitStore() {
  Saved::OutfitStoreNextRefreshTime.Set(DateTime::Min());
  EventCenter::PostEvent<DebugRefreshOutfitStore>();
}

// None of these functions takes anything, so a command given with a further word is refused before
// it runs.
const DebugSection days{50,
                        "Days",
                        {{"next-gift", "The next day's gift", &NextComebackReward},
                         {"new-tokens", "Other things in the token shop", &RefreshTokenShop},
                         {"new-outfits", "Other things in the outfit store", &RefreshOutfitStore},
                         {"box-time", "Half of the wait for the free box", &RefreshGachaBoxesHalf},
                         {"end-starter-pack", "End the offer of the starter pack", &ExpireStarterPack},
                         {"days-away", "Two days since the last visit", &ResetFirstLogin},
                         {"reset-login", "Forget all visits, and quit", &ResetLogin},
                         {"reset-pass", "Begin the pass anew, and quit", &ResetBattlepassTutorial},
                         {"ads-back", "Forget that there are no ads, and quit", &ClearPremiumState}}};

}  // namespace
}  // namespace game
