#include <optional>

#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "framework/ServerTimeHelper.h"
#include "game/liveevents/FinalRank.h"
#include "game/liveevents/LiveEventRewards.h"
#include "game/save/SaveDataManager.h"
#include "game/tables/ConfigTest.h"
#include "game/tables/GameConfigTable.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

std::optional<int> rank;  // none while nobody can tell
const FinalRank::Registered registeredRank([](const LiveEventData&, const engine::Answer<int>& answer) {
  rank ? answer.Give(*rank) : answer.Fail();
});

class LiveEventRewardsTest : public ConfigTest {
 protected:
  LiveEventRewardsTest() {
    Begin();
    LiveEventMoney("Fair1007").Change(500);
  }

  // The fair ended yesterday.
  void Begin(const std::string& laterEvents = {}) {
    Apply({{"LiveEventConfig",
            "pk_key,is_enable,event_name,start_date,end_date,outfit_reward,head_reward,gem_rewards,gem_ranks,"
            "outfit_rank,head_rank,stage_num\n"
            "1,1,Fair,2023-12-20,2023-12-31,3,5,\"500,300,100\",\"1,3,10\",3,1,1007\n" +
                laterEvents}});
    backend = [](const engine::HttpQuery&) {
      return engine::Format("timestamp={0};;;", engine::Clock::UtcNow().UnixSeconds());
    };
    framework::ServerTimeHelper::Instance().GetServerTime();
    RunFrames(2);
    Player().AddPlayerProperties(GameConfigTable::LiveEventUnlockNode());
    LiveEventManager::Instance().CheckIfInit();
  }
  static SaveDataManager& Player() { return SaveDataManager::Instance(); }
  static LiveEventRewards& Rewards() { return LiveEventRewards::Instance(); }
  static int Gems() { return Wallet::Of(CurrencyType::Gem).Amount(); }

  engine::FakeClock clock;
};

TEST_F(LiveEventRewardsTest, ArePaidOnceAsSoonAsSomebodyKnowsTheRank) {
  rank = {};
  for (int i = 0; i < 3; ++i) {
    ASSERT_TRUE(Rewards().IsDue());
    Rewards().Claim();
    EXPECT_FALSE(Rewards().IsClaiming());
  }
  EXPECT_EQ(Gems(), 0);
  RunFrames(2);
  End();

  Begin();
  rank = 2;
  ASSERT_TRUE(Rewards().IsDue());
  Rewards().Claim();
  EXPECT_EQ(Gems(), 300);
  EXPECT_TRUE(Player().UnlockedOutfitIds().Contains(3));
  EXPECT_FALSE(Player().UnlockedHeadIds().Contains(5));
  EXPECT_FALSE(Rewards().IsDue());
  RunFrames(2);
  End();

  Begin();
  EXPECT_FALSE(Rewards().IsDue());
}

TEST_F(LiveEventRewardsTest, WaitForAWinnerWhoComesAfterTheNextEvent) {
  RunFrames(2);
  End();
  clock.Advance(engine::TimeSpan::FromDays(8));
  Begin("2,1,Ball,2024-01-02,2024-01-06,3,5,\"500,300,100\",\"1,3,10\",3,1,1008\n");
  rank = 1;
  ASSERT_TRUE(Rewards().IsDue());
  Rewards().Claim();
  EXPECT_EQ(Gems(), 500);
  EXPECT_FALSE(Rewards().IsDue());
}

TEST_F(LiveEventRewardsTest, AreMoneyForWhatThePlayerHasAndNothingWithoutARank) {
  Player().UnlockOutfit(3);
  Player().UnlockNewHat(5, true);
  rank = 1;
  Rewards().Claim();
  EXPECT_EQ(Gems(), 500);
  EXPECT_EQ(Wallet::Of(CurrencyType::Money).Amount(),
            GameConfigTable::LiveEventDuplicateRewardOutfitCash() +
                GameConfigTable::LiveEventDuplicateRewardHeadCash());
}

}  // namespace
}  // namespace game
