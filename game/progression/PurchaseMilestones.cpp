#include "game/progression/PurchaseMilestones.h"

#include "framework/EventCenter.h"
#include "framework/ServerTimeHelper.h"
#include "game/ads/AdConfigTable.h"
#include "game/boosts/RvBoostSpawnManager.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/progression/UnlockPopups.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/RateMeHelper.h"
#include "game/shop/StarterPackIntroduction.h"
#include "game/stage/SceneLoader.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/Events.h"

namespace game {

void PurchaseMilestones::Reach(const std::string& key) {
  using Saved = PlayerPrefsProperties;
  using Config = GameConfigTable;
  using Features = EnableFeatureTable;

  StarterPackIntroduction* showcase = StarterPackIntroduction::Instance();
  const bool isRollingOffer = Config::CanShowRollingOffer() && !Saved::IsRollingOfferUnlocked();
  const bool isDailySpin = Config::CanShowDailySpin() && !Saved::IsDailySpinUnlocked();
  const bool isShowcase = Config::CanShowStarterPack() && Features::EnableStarterPackIntro() &&
                          !Saved::StarterPackIsPurchased() && showcase && !showcase->IsInit();
  const bool isLeaderboard = Config::CanShowLeaderborad();
  const bool isDailyQuest = Config::CanShowDailyQuest() && !Saved::IsDailyQuestUnlocked() &&
                            Features::EnableDailyQuest() && !SceneLoader::IsLiveEventLevel();

  RateMeHelper::Instance().AddRateMeCounter();
  if (UnlockPopups* popups = UnlockPopups::Instance()) {
    popups->IsUnlockRollingOffer = isRollingOffer;
    popups->IsUnlockDailySpin = isDailySpin;
    popups->IsUnlockStarterPack = isShowcase;
    popups->IsStartGachaTutorial = Saved::IsFirstGacha() && Config::CanStartGachaTutorial();
    popups->IsStartUpgradeTutorial =
        Config::CanStartUpgradeTutorial() && Saved::PlayerStackUpgradeLevel() == 0;
    popups->IsUnlockLeaderBorad =
        isLeaderboard && !Saved::IsLeaderboardUnlocked() && Features::EnableLeaderboard();
    popups->IsUnlockDailyQuest = isDailyQuest && framework::ServerTimeHelper::Instance().IsServerTimeSynced();
    popups->ResetUnlockIndex();
  }
  if (isRollingOffer) Saved::IsRollingOfferUnlocked.Set(true);
  if (isDailySpin) Saved::IsDailySpinUnlocked.Set(true);
  if (isLeaderboard) Saved::IsLeaderboardUnlocked.Set(true);

  RvBoostSpawnManager* boosts = RvBoostSpawnManager::Instance();
  if (boosts && key == AdConfigTable::RvUnlockPlot()) boosts->StartSpawningBoost();
  if (key == AdConfigTable::AtmUnlockPlot()) framework::EventCenter::PostEvent<OnUnlockAtmEvent>();
  if (isShowcase) showcase->Init();
  if (isDailyQuest) Saved::IsDailyQuestUnlocked.Set(true);
  if (auto* cars = CarDeliveryManager::Instance()) cars->CheckIfUnlockCarDelivery(key);
  if (key == Config::LiveEventUnlockNode()) LiveEventManager::Instance().CheckIfInit();
}

}  // namespace game
