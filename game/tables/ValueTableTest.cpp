#include "engine/base/Device.h"
#include "framework/GeoHelper.h"
#include "game/ads/AdConfigTable.h"
#include "game/gacha/VideoBoxConfig.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/CleanReloadManager.h"
#include "game/store/deliveries/CarDeliveryConfigTable.h"
#include "game/store/deliveries/ItemDeliveryConfigTable.h"
#include "game/tables/ConfigTest.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

class ValueTableTest : public ConfigTest {
 protected:
  void Switch(const std::string& state) {
    Apply({{"EnableFeature", "pk_key,value\nEnableSandTimer," + state + "\nEnableAppOpenAds," + state +
                                 "\nEnableNewOnboarding," + state + "\nEnableMultiAdUnitStaggered," + state +
                                 "\n"}});
  }
  // What follows every update, what keeps its first value, what nobody asked for yet, and what the run began
  // with.
  static std::string States(bool withLate = true) {
    std::string states;
    states += EnableFeatureTable::EnableSandTimer() ? "1" : "0";
    states += EnableFeatureTable::EnableAppOpenAds() ? "1" : "0";
    if (withLate) states += EnableFeatureTable::EnableNewOnboardingToggle() ? "1" : "0";
    return states += EnableFeatureTable::EnableStaggeredLoad() ? "1" : "0";
  }
};

TEST_F(ValueTableTest, UpdatesReachWhatIsNotKept) {
  Switch("0");
  EXPECT_EQ(States(false), "000");
  CleanReloadManager::Instance().CheckIfReloadAtStart();
  Switch("2");
  EXPECT_EQ(States(), "1010");
  Switch("0");
  EXPECT_EQ(States(), "0010");

  End();  // the next start begins with what was in force last
  EXPECT_EQ(States(), "0000");
  Start();
  Switch("2");  // and the scenes have not been checked yet
  EXPECT_EQ(States(), "1110");
}

TEST_F(ValueTableTest, ValuesFollowTheCountryAndTheDebugMenu) {
  Apply({{"EnableFeature",
          "pk_key,value,GeoFilteredCountries\nEnableLeaderboard,1,jp\nEnableDailyQuest,0,\n"}});
  EXPECT_FALSE(EnableFeatureTable::EnableLeaderboard());
  framework::GeoHelper::Instance().SetCountryCode("JP");
  EXPECT_TRUE(EnableFeatureTable::EnableLeaderboard());

  EXPECT_FALSE(EnableFeatureTable::EnableDailyQuest());
  engine::Device::Current().isEditor = true;
  framework::GlobalContext::Flight().SetFlightValue("EnableFeature", "EnableDailyQuest", "value", "2");
  EXPECT_TRUE(EnableFeatureTable::EnableDailyQuest());
}

TEST_F(ValueTableTest, GameValuesHaveDefaultsAndWhatFollowsFromThem) {
  EXPECT_EQ(GameConfigTable::PetMovementSpeedRatio(), 1);
  EXPECT_EQ(GameConfigTable::WorkerMovementSpeedRatio(), 1.2f);
  EXPECT_EQ(GameConfigTable::HRSystemEnableStoreList(), (std::vector{1, 2, 3}));
  EXPECT_EQ(GameConfigTable::AutoUpdateLeaderboardSec(), 600);

  Apply({{"GameConfig",
          "pk_key,value\nPlayerMovementSpeed,500\nHRSystemEnableStore,\"2,,x,4\"\ncollectChargingTime,3\n"
          "AutoUpdateLeaderboardSec,5\nMaxConcurrentCustomerNum,1.5\n"},
         {"ItemDeliveryConfig", "pk_key,value\nWaitTimeToCarEnter,30.5\nMaxCarryingCount, 12 \n"}});
  EXPECT_EQ(GameConfigTable::PetMovementSpeedRatio(), 2);
  EXPECT_EQ(GameConfigTable::HRSystemEnableStoreList(), (std::vector{2, 4}));
  EXPECT_EQ(GameConfigTable::CollectChargingTime(), 180);
  EXPECT_EQ(GameConfigTable::AutoUpdateLeaderboardSec(), 600);
  EXPECT_EQ(GameConfigTable::MaxConcurrentCustomerNum(), 8);
  EXPECT_EQ(ItemDeliveryConfigTable::WaitTimeToCarEnter(), 20);
  EXPECT_EQ(ItemDeliveryConfigTable::MaxCarryingCount(), 12);
  Apply({{"GameConfig", "pk_key,value\nHRSystemEnableStore,0\n"}});
  EXPECT_EQ(GameConfigTable::HRSystemEnableStoreList(), (std::vector{1, 2, 3}));
}

TEST_F(ValueTableTest, TheDefaultCountsForAMissingRowAndTheGamesOwnTableForAMissingColumn) {
  Apply({{"GameConfig", "pk_key,value\nPlayerMovementSpeed,300\n"}, {"EnableFeature", "pk_key,vale\na,1\n"}});
  EXPECT_EQ(GameConfigTable::MaxConcurrentCustomerNum(), 8);
  EXPECT_EQ(GameConfigTable::PlayerMovementSpeed(), 300);
  EXPECT_TRUE(EnableFeatureTable::EnableLeaderboard());
}

TEST_F(ValueTableTest, WhatAMakerWritesCountsAlsoWhereItIsLessOrMoreThanExpected) {
  Apply({{"AdConfigs",
          "pk_key,value\ninterstitialInterval,9999999\nItemsPlaced,2147483647\nrank3_SellMax,5000000\n"
          "AtmActiveTime,-1\nAtmRvActivatedCoolDownTime,-1\nAtmUseTime,1000\ncustomerInterval,-7\n"},
         {"VideoBoxConfig", "pk_key,value\nFreeRewardPkKey,-1\n"}});
  EXPECT_EQ(AdConfigTable::InterstitialInterval(), 9999999);
  EXPECT_EQ(AdConfigTable::ItemsPlaced(), 1000000000) << "as good as never";
  EXPECT_EQ(AdConfigTable::Rank3SellMax(), 5000000);
  EXPECT_EQ(AdConfigTable::AtmActiveTime(), -1);
  EXPECT_EQ(AdConfigTable::AtmRvActivatedCoolDownTime(), -1);
  EXPECT_EQ(AdConfigTable::AtmUseTime(), 60) << "nobody stands there for a quarter of an hour";
  EXPECT_EQ(AdConfigTable::CustomerInterval(), 20);
  EXPECT_FALSE(VideoBoxConfig::Instance().TutorialRewardData());
}

TEST_F(ValueTableTest, NothingWaitsForAThingThatNoStoreHas) {
  for (const char* node : {"nobody", "", "0", "1_999", "99_1", "-2147483648_1", "1_"}) {
    Apply({{"GameConfig", engine::Format("pk_key,value\nLiveEventUnlockNode,{0}\n", node)}});
    EXPECT_EQ(GameConfigTable::LiveEventUnlockNode(), "1_12") << node;
  }
  Apply({{"GameConfig", "pk_key,value\nLiveEventUnlockNode,2_3\n"},
         {"CarDeliveryConfig",
          "pk_key,value\nMap1UnlockNode,1_999\nMap2UnlockNode,2_3\nMap3UnlockNode,\n"
          "Map400UnlockNode,402_3\n"}});
  EXPECT_EQ(GameConfigTable::LiveEventUnlockNode(), "2_3");
  std::string cars;
  for (const auto& [store, node] : CarDeliveryConfigTable::UnlockNodeKeys()) cars += node + " ";
  EXPECT_EQ(cars, "1_9 2_3 402_3 ");
}

TEST_F(ValueTableTest, FeaturesAreShownToPlayersWhoCameFarEnough) {
  const auto shown = [](int level, int sessions) {
    PlayerPrefsProperties::UserLevel.Set(level);
    PlayerPrefsProperties::SessionCount.Set(sessions);
    return GameConfigTable::CanShowDailyQuest();
  };
  const std::pair<const std::string, std::string> gate{
      "GameConfig", "pk_key,value\nDailyQuestRequiredNodesCompleted,6\nDailyQuestSessionNum,1\n"};
  Apply({gate});
  EXPECT_FALSE(shown(5, 9));
  EXPECT_FALSE(shown(6, 0));
  EXPECT_TRUE(shown(6, 1));
  Apply({gate, {"EnableFeature", "pk_key,value\nEnableBattlePass,0\n"}});
  EXPECT_FALSE(GameConfigTable::CanStartBattlepassTutorial());
  Apply({gate, {"EnableFeature", "pk_key,value\nEnableBattlePass,2\n"}});
  EXPECT_TRUE(GameConfigTable::CanStartBattlepassTutorial());
}

TEST_F(ValueTableTest, AdvertisementsDependOnTheDevice) {
  const auto sizes = [](int memory) {
    engine::Device::Current().memorySize = memory;
    return std::pair(AdConfigTable::PreloadBufferSize(), AdConfigTable::PreloadBannerBufferSize());
  };
  EXPECT_EQ(sizes(2500), std::pair(2, 3));
  EXPECT_EQ(sizes(2501), std::pair(3, 5));
  EXPECT_EQ(AdConfigTable::FallbackMediationGeoList(), (std::vector<std::string>{"ru", "cu", "ir", "kp"}));
  Apply({{"AdConfigs", "pk_key,value\nFallbackMediationGeoList,de\n"}});
  EXPECT_EQ(AdConfigTable::FallbackMediationGeoList().size(), 4);
}

TEST_F(ValueTableTest, BoostTypesChangeDuringTheStartOnly) {
  const auto apply = [this](const std::string& types, int time) {
    Apply({{"RvBoosterConfig",
            engine::Format("pk_key,value\nEnableTypes,\"{0}\"\nWorkerSpeedTime,{1}\n", types, time)}});
    return RvBoosterConfigTable::Instance().RvBoostTypes();
  };
  const std::vector both{RvBoosterType::MOVE_MENT_SPEED, RvBoosterType::EXTRA_CUSTOMERS};
  EXPECT_EQ(apply("0,3", 1), both);
  EXPECT_TRUE(apply("0,x", 1).empty());
  EXPECT_EQ(apply("0,9,3", 1), both);
  EXPECT_EQ(apply("0,3", 1), both);
  CleanReloadManager::Instance().CheckIfReloadAtStart();
  EXPECT_EQ(apply("1", 7), both);
  EXPECT_EQ(RvBoosterConfigTable::WorkerSpeedTime(), 7);
}

}  // namespace
}  // namespace game
