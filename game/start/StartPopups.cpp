/*
 * Decides, one check at a time, which popup the player sees on entering a store or on coming back.
 * The checks at the start form a chain through CheckIfShowPopupEvent: one with nothing to show
 * posts it at once, and a popup opened through OpenAndGoOn carries GoOn as its callback. Days and
 * waiting times come from the server clock, so checks that need it show nothing until it is
 * synced. The checks for a return to the game are outside the chain and end silently.
 */
#include "game/start/StartPopups.h"

#include "engine/net/Reachability.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "framework/ServerTimeHelper.h"
#include "game/hud/OfflineRewardpopup.h"
#include "game/hud/Settings.h"
#include "game/hud/UIManager.h"
#include "game/progression/IncomeUtility.h"
#include "game/quests/DailyQuestManager.h"
#include "game/quests/DailyQuestPopup.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/shop/IAPManager.h"
#include "game/shop/RollingOffersPopUp.h"
#include "game/shop/StarterPackPopUp.h"
#include "game/spin/DailySpinPopUp.h"
#include "game/stage/SceneLoader.h"
#include "game/start/InitManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/Events.h"
#include "game/town/IdleIncomePanel.h"

namespace game {
namespace {

using engine::Callback;
using framework::EventCenter;
using framework::GlobalContext;
using Feature = EnableFeatureTable;
using Saved = PlayerPrefsProperties;

const engine::Registered<StartPopups> registeredStartPopups;

bool IsTimeKnown() {
  return framework::ServerTimeHelper::Instance().IsServerTimeSynced();
}
engine::DateTime Now() {
  return framework::ServerTimeHelper::Instance().ServerDateTime();
}
engine::DateTime Today() {
  return Now().Date();
}

// Passes the turn to the next check. A path at the start that neither calls this nor opens a popup
// would stall the chain.
void GoOn() {
  EventCenter::PostEvent<CheckIfShowPopupEvent>();
}

void OpenAndGoOn(PopUpType popup) {
  UIManager::Instance()->OpenPopUp(popup, {}, Callback<>::To<&GoOn>());
}

void StampAndOpen(PopUpType popup) {
  BasePopup::StampClickOpenTime();
  OpenAndGoOn(popup);
}

// Callers must check IsTimeKnown first. The limit itself is enough: with a wait of 600 seconds,
// exactly 600 count and 599 do not.
bool WasAwayLongEnough() {
  return (Now() - Saved::OfflineTimer()).TotalSeconds() >= GameConfigTable::OfflineRewardWaitTime();
}

bool HasIncome() {
  return IncomeUtility::GetCurrIncome(Saved::CurrentMap()) > 0;
}

}  // namespace

void StartPopups::OnCreated() {
  MonoInstance::OnCreated();
  // The event reaches only the idle income check; OfflinePopupMultiTaskCheck is public and has to
  // be called.
  EventCenter::RegisterEvent<OnNonAdMultiTaskInEvent, &StartPopups::CheckMultiTaskInShowIdleIncome>(this);
}

void StartPopups::CheckIfShowComebackRewardPopUp() {
  const bool isConnected = engine::GetReachability() != engine::Reachability::None;
  if (!Feature::EnableComebackReward() || !isConnected || !IsTimeKnown()) return GoOn();

  // A new day makes the reward available again. The date is stamped only when the popup opens, and
  // it does not limit the showing itself: within a day, only ReceivedComebackReward stops another
  // one.
  if (Saved::LastReceiveComebackRewardDate() < Today()) Saved::ReceivedComebackReward.Set(false);
  const bool isDue = !GlobalContext::IsFirstLaunch() && GlobalContext::IsAppLaunched() &&
                     Saved::CurrentTutorialGuide() == TutorialGuideStep::Finished &&
                     !Saved::ReceivedComebackReward();
  if (!isDue) return GoOn();
  Saved::LastReceiveComebackRewardDate.Set(Today());
  StampAndOpen(PopUpType::ComebackReward);
}

void StartPopups::OfflinePopupLoginCheck() {
  // Returns before the check is marked as done, so a later call with a known time still counts as
  // the first.
  if (!IsTimeKnown()) return GoOn();
  // Must be read before the next line sets it, or no check would ever be the first.
  const bool isFirstCheck = !OfflineRewardpopup::hasCheckLoginOfflineReward();
  OfflineRewardpopup::SetCheckedLogin();
  if (Feature::EnableOfflineReward() && isFirstCheck && WasAwayLongEnough() && HasIncome()) {
    UIManager::Instance()->OpenOfflineRewardPopup(true);
  } else {
    GoOn();
  }
}

void StartPopups::OfflinePopupMultiTaskCheck() {
  // Returns without GoOn, as no chain of checks is waiting when the player comes back.
  if (!Feature::EnableOfflineReward() || !HasIncome() || Settings::isUsingParlivo()) return;
  if (IsTimeKnown() && WasAwayLongEnough()) UIManager::Instance()->OpenOfflineRewardPopup(false);
}

void StartPopups::CheckIfShowRollingOfferPopUpAtStart() {
  constexpr double kLeastMinutes = 10;
  if (!Feature::EnablRollingOffer()) return GoOn();
  if (!RollingOffersPopUp::IsInit()) RollingOffersPopUp::Init();

  const bool isDue = !Feature::EnableRedDotNotificationSystem() && Saved::IsRollingOfferUnlocked() &&
                     Saved::CurrentFirstRollingOfferInfoIndex() < 1 && IsTimeKnown() &&
                     RollingOffersPopUp::IsFirstTimeShowing() &&
                     (Today() - Saved::LastRollingOfferShowingDate()).TotalMinutes() >= kLeastMinutes;
  if (!isDue) return GoOn();
  Saved::LastRollingOfferShowingDate.Set(Today());
  StampAndOpen(PopUpType::RollingOffer);
}

void StartPopups::CheckIfShowDailySpinPopUpAtStart() {
  // Prepared only once. The condition below asks IsInit again, so a preparation that did not
  // succeed leads on to the next check.
  if (!DailySpinPopUp::IsInit()) DailySpinPopUp::PrepareSpinSeedsAndRewardValue();

  const bool isDue = !Feature::EnableRedDotNotificationSystem() && DailySpinPopUp::IsInit() &&
                     Saved::IsDailySpinUnlocked() && !Saved::IsAllDailySpinTimeSpent() && IsTimeKnown() &&
                     Saved::LastDailySpinShowingDate() != Today();
  if (!isDue) return GoOn();
  Saved::LastDailySpinShowingDate.Set(Today());
  StampAndOpen(PopUpType::DailySpin);
}

void StartPopups::CheckIfShowDailyQuestPopupAtStart() {
  const DailyQuestManager* quests = DailyQuestManager::Instance();
  // The manager may not exist, so the pointer is tested before IsInit is called on it.
  const bool isDue = !Feature::EnableRedDotNotificationSystem() && Feature::EnableDailyQuest() &&
                     Saved::IsDailyQuestUnlocked() && quests && quests->IsInit() && IsTimeKnown() &&
                     DailyQuestPopup::isFirstTimeShowing() && InitManager::IsFirstTimeLoginToday();
  isDue ? StampAndOpen(PopUpType::DailyQuest) : GoOn();
}

void StartPopups::CheckIfShowUpdatePopupAtStart() {
  if (!Feature::EnablePrestigeSystem() || Saved::IsPrestigeUpdateIntroShown()) return GoOn();
  StampAndOpen(PopUpType::Update);
  // Saved, so the introduction is shown once for each save and not once for each start.
  Saved::IsPrestigeUpdateIntroShown.Set(true);
}

void StartPopups::CheckIfShowStarterPackPopupAtStart() {
  // The pack must be on offer whatever the reason for showing it. The moment of expiry still
  // counts, and the time is known before Now is compared.
  const bool isOnOffer = Feature::EnableShowStarterPackPopUp() && GameConfigTable::CanShowStarterPack() &&
                         !Saved::StarterPackIsPurchased() && IsTimeKnown() &&
                         Now() <= Saved::StarterPackExpireTime();
  // One reason is enough: the setting that always shows it, the first login of the local day, or a
  // pack not yet shown.
  const bool isDue = Feature::EnableStarterPackPopupShowAlways() ||
                     InitManager::IsFirstTimeLoginTodayLocal() || !StarterPackPopUp::isShowed();
  isOnOffer&& isDue && !SceneLoader::IsLiveEventLevel() ? OpenAndGoOn(PopUpType::StarterPack) : GoOn();
}

void StartPopups::CheckIfFirsrTimeShowIdleIncome() {
  if (!IncomeUtility::HaveIncomeToClaim() || !IdleIncomePanel::IsFirstTimeShowing() ||
      BasePopup::PopupNum() > 0)
    return GoOn();
  // Marked only when the panel does open, so a check that finds another popup in the way does not
  // use up the first showing.
  IdleIncomePanel::SetShown();
  OpenAndGoOn(PopUpType::IdleIncome);
}

void StartPopups::CheckMultiTaskInShowIdleIncome() {
  const IAPManager* purchases = IAPManager::Instance();
  // A purchase in progress or an open popup must not be covered. Nothing is remembered: the next
  // event simply checks again.
  if ((purchases && purchases->IsIapProcessing()) || BasePopup::PopupNum() > 0) return;
  if (IncomeUtility::HaveIncomeToClaim()) UIManager::Instance()->OpenPopUp(PopUpType::IdleIncome);
}

}  // namespace game
