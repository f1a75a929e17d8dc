#include "app/session/RewardWorth.h"
#include "game/growth/CashReward.h"
#include "game/save/SaveDataManager.h"
#include "game/tables/ConfigTest.h"

namespace app {
namespace {

using game::ConfigTest;

TEST_F(ConfigTest, EveryRewardInCashGrowsWithTheNewestStore) {
  Apply({{"StoreConfig", "pk_key,store_name,reward_factor\n0,Market,1\n1,Bakery,45\n"}});
  std::vector<int> first;
  for (const RewardWorth::Source& source : RewardWorth::Sources()) first.push_back(source.amount());
  game::SaveDataManager::Instance().UnlockMap(game::MapName::Map2_Bakery);
  EXPECT_EQ(game::CashReward::Worth(100), 100);  // where he hasn't been yet
  game::SaveDataManager::Instance().AddStartUpMoneyToken(game::MapName::Map2_Bakery);
  for (size_t i = 0; i < first.size(); ++i) {
    const RewardWorth::Source& source = RewardWorth::Sources()[i];
    EXPECT_GT(first[i], 0) << source.name;
    EXPECT_NEAR(source.amount(), 45.0 * first[i], 2.5 * first[i]) << source.name;
  }
  EXPECT_EQ(game::CashReward::Worth(25), 1100);  // nobody is given 1,125
}

}  // namespace
}  // namespace app
