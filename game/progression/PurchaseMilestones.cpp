#include "game/progression/PurchaseMilestones.h"

#include "framework/EventCenter.h"
#include "framework/ServerTimeHelper.h"
#include "game/ads/RvBoostSpawnManager.h"
#include "game/events/LiveEventManager.h"
#include "game/services/RateMeHelper.h"
#include "game/shell/SceneLoader.h"
#include "game/shell/UnlockPopups.h"
#include "game/shop/StarterPackIntroduction.h"
#include "game/store/CarDeliveryManager.h"
#include "game/tables/config/AdConfigTable.h"
#include "game/tables/config/EnableFeatureTable.h"
#include "game/tables/config/GameConfigTable.h"
#include "game/tables/save/PlayerPrefsProperties.h"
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
