/*
 * Checks how cash rewards grow with the player's stores, on two small tables: a Market with the
 * factor 1 and a Bakery with the factor 45. The first test compares each source before and after
 * most of the Bakery is bought; the second follows WorthSoFar from node to node. Both apply their
 * tables before they ask for any amount.
 */
#include "app/session/RewardWorth.h"
#include "game/growth/CashReward.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreProgressManager.h"
#include "game/save/CurrentPlace.h"
#include "game/save/SaveDataManager.h"
#include "game/tables/ConfigTest.h"

namespace app {
namespace {

using game::ConfigTest;

using enum game::MapName;

constexpr const char* kStores = "pk_key,store_name,reward_factor\n0,Market,1\n1,Bakery,45\n";
constexpr const char* kBakery =
    "pk_key,node_key,buy_item_type,required_node\n1,2_1,Building,-\n2,2_2,Building,-\n3,2_3,Building,-\n"
    "4,2_4,Building,-\n5,2_5,Building,-\n";

// The node goes straight into the save, so the progress has to be reloaded before it counts.
void Buy(const std::string& node) {
  game::SaveDataManager::Instance().AddPlayerProperties(node);
  game::StoreProgressManager::Instance().ReloadAllStoreProgressData();
}

TEST_F(ConfigTest, EveryRewardInCashGrowsWithTheNewestStore) {
  Apply({{"StoreConfig", kStores}, {"Map2UnlockConfig", kBakery}});
  std::vector<int> first;
  for (const RewardWorth::Source& source : RewardWorth::Sources()) first.push_back(source.amount());
  game::SaveDataManager::Instance().UnlockMap(Map2_Bakery);
  EXPECT_EQ(game::CashReward::Worth(100), 100);  // where he hasn't been yet
  game::SaveDataManager::Instance().AddStartUpMoneyToken(Map2_Bakery);
  // Four of the five nodes are enough for the full factor, as the other test shows:
  // WorthSoFar(100) is 3300 after three and 4500 after four.
  for (const char* node : {"2_1", "2_2", "2_3", "2_4"}) Buy(node);
  for (size_t i = 0; i < first.size(); ++i) {
    const RewardWorth::Source& source = RewardWorth::Sources()[i];
    EXPECT_GT(first[i], 0) << source.name;
    const int amount = source.amount();
    // The margin leaves room for rounding: what was 100 may become anything from 4250 to 4750.
    EXPECT_NEAR(amount, 45.0 * first[i], 2.5 * first[i]) << source.name;
    game::CurrentPlace::Set(game::LoadSceneType::LiveEvent);
    EXPECT_EQ(source.amount(), amount)
        << source.name << " is spent in the town, also when an event brings it";
    // Back to the town, or the next source would be measured at the event.
    game::CurrentPlace::Set(game::LoadSceneType::CurrentMap);
  }
  EXPECT_EQ(game::CashReward::Worth(25), 1100);  // nobody is given 1,125
}

TEST_F(ConfigTest, WhatComesByItselfBuysNoHalfOfAYoungStore) {
  Apply({{"StoreConfig", kStores}, {"Map2UnlockConfig", kBakery}});
  game::SaveDataManager::Instance().AddStartUpMoneyToken(Map2_Bakery);
  for (const RewardWorth::Source& source : RewardWorth::Sources()) {
    const std::string name = source.name;
    if (name == "gift" || name == "pass") {
      EXPECT_LT(source.amount(), 5000) << name;
    }
  }
  // The first entry is the worth before any node is bought, so the list ends up with six entries
  // for five nodes.
  std::vector<int> worth{game::CashReward::WorthSoFar(100)};
  for (const char* node : {"2_1", "2_2", "2_3", "2_4", "2_5"}) {
    Buy(node);
    worth.push_back(game::CashReward::WorthSoFar(100));
  }
  EXPECT_EQ(worth, (std::vector{100, 460, 1500, 3300, 4500, 4500}));
  game::RemodelSystemManager::Instance().IncrementStoreLevel(Map2_Bakery);
  game::StoreProgressManager::Instance().ResetUnlockedNum(Map2_Bakery);
  EXPECT_EQ(game::CashReward::WorthSoFar(100), 4500);  // whoever builds it anew has paid its prices before
}

}  // namespace
}  // namespace app
