#pragma once

#include <vector>

#include "game/tables/ValueTable.h"

namespace game {

template <class Table>
struct GameValues {
  using Int = const Setting<Table, int>;
  using Float = const Setting<Table, float>;
  using Text = const Setting<Table, std::string>;

  // ---- customers
  static inline Int MaxConcurrentCustomerNum{"MaxConcurrentCustomerNum", 8, Between(1, 100)};
  static inline Int MaxConcurrentDrivingCustomerNum{"MaxConcurrentDrivingCustomerNum", 3, Between(0, 100)};
  // Seconds between two of them.
  static inline Int MinSpawnCustomerCoolDown{"MinSpawnCustomerCoolDown", 5, kPauses};
  static inline Int MaxSpawnCustomerCoolDown{"MaxSpawnCustomerCoolDown", 20, kPauses};
  static inline Int MaxCustomerNumPerBooth{"MaxCustomerNumPerBooth", 4, Between(1, 100)};
  // The kinds that one wants, and the pieces of each.
  static inline Int CustomerItemTypeLimit{"CustomerItemTypeLimit", 3, Between(1, 100)};
  static inline Int CustomerItemCountLimit{"CustomerItemCountLimit", 3, Between(1, 100)};
  static inline Int MinItemsToUseBasket{"MinItemsToUseBasket", 3, kCounts};

  // ---- movement; speeds are parts of Constant::CHARACTER_AND_PET_BASE_SPEED
  static inline Float PlayerMovementSpeed{"PlayerMovementSpeed", 250, Between(10, 5000)};
  static inline Float CustomerMovementSpeed{"CustomerMovementSpeed", 250, Between(10, 5000)};
  static inline Float WorkerMovementSpeed{"WorkerMovementSpeed", 300, Between(10, 5000)};
  static inline Float PlayerRotateSec{"PlayerRotateSec", 0.5f, Between(0, 10)};
  static inline Float RotationSpeedIncreaseRatio{"RotationSpeedIncreaseRatio", 1, Between(0, 100)};
  static inline Float JoystickMovementRadius{"JoystickMovementRadius", 400, Between(1, 10000)};

  // ---- plots and camera
  static inline Float WaitSecToPayForUnlock{"WaitSecToPayForUnlock", 0.5f, Between(0, 10)};
  static inline Float StartMoneyRadius{"StartMoneyRadius", 2.7f, Between(1, 20)};
  static inline Float CameraMovementTime{"CameraMovementTime", 1, Between(0, 10)};
  static inline Float StayCameraAtNewPlotTime{"StayCameraAtNewPlotTime", 2, Between(0, 10)};
  static inline Int RemodelUnlockStoreNum{"RemodelUnlockStoreNum", 8,
                                          kCounts};  // complete stores that it takes

  // ---- rewards
  static inline Int AtmRvStartTime{"AtmRvStartTime", 60, kCounts};
  static inline Int CollectChargingHours{"collectChargingTime", 2, Between(1, 10000)};
  static inline const Setting<Table, float, int> OfflineRewardWaitTime{"OfflineRewardWaitTime", 180,
                                                                       kCounts};  // seconds
  static inline Int GemNeededDoubleOfflineReward{"GemNeededDoubleOfflineReward", 5, kPrices};
  static inline Int DailyQuestGemReward{"DailyQuestGemReward", 3, kCounts};
  static inline Float NanoTokenConvertRatio{"NanoTokenConvertRatio", 0.2f, kCounts};  // for a gem
  static inline Int NanoTokenShopResetHour{"NanoTokenShopResetHour", 24, AtLeast(1)};

  // ---- how many nodes and sessions it takes to be shown a feature
  static inline Int UpgradeTutorialRequiredNodesCompleted{"UpgradeTutorialRequiredNodesCompleted", 5,
                                                          kCounts};
  static inline Int UpgradeTutorialSessionNum{"UpgradeTutorialSessionNum", 1, kCounts};
  static inline Int RateMeRequiredNodesCompleted{"RateMeRequiredNodesCompleted", 11, kCounts};
  static inline Int RateMeSessionNum{"RateMeSessionNum", 1, kCounts};
  static inline Int GachaTutorialRequiredNodesCompleted{"GachaTutorialRequiredNodesCompleted", 8, kCounts};
  static inline Int GachaTutorialSessionNum{"GachaTutorialSessionNum", 1, kCounts};
  static inline Int LeaderboardRequiredNodesCompleted{"LeaderboardRequiredNodesCompleted", 10, kCounts};
  static inline Int LeaderboardSessionNum{"LeaderboardSessionNum", 1, kCounts};
  static inline Int DailySpinRequiredNodesCompleted{"DailySpinRequiredNodesCompleted", 6, kCounts};
  static inline Int DailySpinSessionNum{"DailySpinSessionNum", 1, kCounts};
  static inline Int RollingOfferRequiredNodesCompleted{"RollingOfferRequiredNodesCompleted", 6, kCounts};
  static inline Int RollingOfferSessionNum{"RollingOfferSessionNum", 1, kCounts};
  static inline Int StarterPackRequiredNodesCompleted{"StarterPackRequiredNodesCompleted", 6, kCounts};
  static inline Int StarterPackSessionNum{"StarterPackSessionNum", 1, kCounts};
  static inline Int DailyQuestRequiredNodesCompleted{"DailyQuestRequiredNodesCompleted", 6, kCounts};
  static inline Int DailyQuestSessionNum{"DailyQuestSessionNum", 1, kCounts};

  static inline Int MaxRateMeCount{"maxRateMeCount", 3, kCounts};
  static inline Int RateMeIntervalHours{"RateMeIntervalHours", 24, kCounts};

  // ---- live events and leaderboards
  static inline Text LiveEventUnlockNode{"LiveEventUnlockNode", "1_12", NodeKey()};
  static inline Int LiveEventMinutePerEnergy{"LiveEventMinutePerEnergy", 0, Between(0, 10000)};
  static inline Int LiveEventEnergyLimit{"LiveEventEnergyLimit", 20, Between(1, 1000)};
  static inline Int LiveEventEnergyRvRewardAmount{"LiveEventEnergyRvRewardAmount", 5, Between(0, 1000)};
  static inline Float LiveEventEnergyRvCooldownMinute{"LiveEventEnergyRvCooldownMinute", 5, kCounts};
  static inline Int LiveEventDuplicateRewardOutfitCash{"LiveEventDuplicateRewardOutfitCash", 2500, kCounts};
  static inline Int LiveEventDuplicateRewardHeadCash{"LiveEventDuplicateRewardHeadCash", 1850, kCounts};
  static inline Float LiveEventEnterTime{"LiveEventEnterTime", 2, Between(0, 60)};
  static inline Float LiveEventWelcomeCooldownHours{"LiveEventWelcomeCooldownHours", 2, kCounts};
  static inline Float AutoUpdateLeaderboardSec{"AutoUpdateLeaderboardSec", 600, AtLeast(1), Keeps::ForRun};
  static inline const Setting<Table, int64_t, int> LeaderboardCryptoHashInterval{
      "LeaderboardCryptoHashInterval", 300, AtLeast(1)};

  // ---- the device and the services
  static inline Int LEDCheckMemorySize{"LEDCheckMemorySize", 1600,
                                       kCounts};  // MB that a weak device has at most
  static inline Int nPerUserSLEDUserPerceivedANRThreshold{"PerUserSLEDUserPerceivedANRThreshold", 5, kCounts};
  static inline Int nAllowUserPerceivedANRCountAfterOptOut{"AllowUserPerceivedANRCountAfterOptOut", 2,
                                                           kCounts};
  static inline Int BatchLogInterval{"LogBatchDataInterval", 60, AtLeast(1)};  // seconds
  static inline Int LoginBrimvelTimeout{"LoginBrimvelTimeout", 20, Between(1, 600)};
  static inline Int BvCloudSaveDefaultValue{"BvCloudSaveDefaultValue", 1, kCounts};
  static inline Int ServerTestTimeout{"ServerTestTimeout", 5000, AtLeast(1)};  // milliseconds
  static inline Float ServerTestInterval{"ServerTestInterval", 2, AtLeast(0.1)};

  // ---- links and prices
  static inline Text WrenfoldStoreURL{"WrenfoldStoreURL", ""};
  static inline Text TumblecrestStoreURL{"TumblecrestStoreURL", ""};
  static inline Text Glimmerkeys2StoreURL{"Glimmerkeys2StoreURL", ""};
  static inline Text CommunityPageURL{"CommunityPageURL", ""};
  static inline Text NoAdsProductUsdPrice{"NoAdsProductUsdPrice", "$5.99"};
  static inline Text LeEmployeeHatProductUsdPrice{"LeEmployeeHatProductUsdPrice", "$1.99"};

  static inline Text HRSystemEnableStore{"HRSystemEnableStore", "1,2,3"};
};

// The numbers that the game is tuned with.
class GameConfigTable : public ValueTable<GameConfigTable>, public GameValues<GameConfigTable> {
 public:
  static constexpr std::string_view NAME = FlightTable::GAME_CONFIG;

  void Parse() override;

  // ---- parts of the speed that everybody has
  static float PetMovementSpeedRatio();
  static float CustomerMovementSpeedRatio();
  static float WorkerMovementSpeedRatio();

  // How long a store's idle income grows, in minutes.
  static int CollectChargingTime() { return CollectChargingHours() * 60; }
  // The stores that hire their workers in an office of their own, by their numbers, which begin with 1.
  static const std::vector<int>& HRSystemEnableStoreList() { return Instance().hrSystemEnableStoreList_; }

  static bool CanStartUpgradeTutorial();
  static bool CanShowRateMe();
  static bool CanStartGachaTutorial();
  static bool CanShowLeaderborad();
  static bool CanShowDailySpin();
  static bool CanShowRollingOffer();
  static bool CanShowStarterPack();
  static bool CanShowDailyQuest();
  static bool CanStartBattlepassTutorial();

 private:
  std::vector<int> hrSystemEnableStoreList_;
};

}  // namespace game
