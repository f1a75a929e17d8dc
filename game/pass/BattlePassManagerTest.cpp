#include <climits>

#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "framework/SaveDataHelper.h"
#include "framework/ServerTimeHelper.h"
#include "game/growth/GrowthProperties.h"
#include "game/pass/BattlePass.h"
#include "game/pass/BattlePassManager.h"
#include "game/pass/PassEvents.h"
#include "game/pass/PassProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveTogether.h"
#include "game/tables/ConfigTest.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

using framework::EventCenter;
namespace Saved = PlayerPrefsProperties;

constexpr double kDay = 86400;

// Cash, nothing, a hat, and gems; the premium pass: cash, speed, two boxes, and gems.
constexpr const char* kTracks =
    "pk_key,require_medals,f2p_reward_type,f2p_reward_value,premium_reward_type,premium_reward_value\n"
    "0,100,1,500,1,1000\n1,200,0,0,11,5\n2,300,4,6,7,2\n3,400,2,9,2,30\n";
constexpr const char* kSeason =
    "pk_key,value\nbattlePassStartDate,2024-01-01\nmedalsPerNode,5\nmedalsPerPickup,3\nmedalsPerWorker,10\n"
    "EasyQuestReward,20\nMediumQuestReward,40\nHardQuestReward,60\n";

class PassTest : public ConfigTest {
 protected:
  void Begin(bool isClockKnown = true) {
    Apply({{"BattlePassRewardTrackConfig", kTracks},
           {"BattlePassConfig", kSeason},
           {"EnableFeature", "pk_key,value\nEnableBattlePass,2\nEnableIapStoreFeature,2\n"}});
    Pass().Init();
    if (isClockKnown) AskTime();
  }
  void AskTime() {
    backend = [](const engine::HttpQuery&) {
      return engine::Format("timestamp={0};;;", engine::Clock::UtcNow().UnixSeconds());
    };
    framework::ServerTimeHelper::Instance().GetServerTime();
    RunFrames(2);
  }
  void Advance(double seconds) {
    clock.Advance(seconds);
    engine::Frame::Run(seconds);
    RunFrames(2);
  }
  static BattlePassManager& Pass() { return BattlePassManager::Instance(); }
  static void Unlock(UnlockType type) { EventCenter::PostEvent(OnNodeUnlockEvent{.UnlockType = type}); }

  engine::FakeClock clock;
};

TEST_F(PassTest, MedalsComeFromEverythingThatIsDone) {
  Begin();
  Unlock(UnlockType::Store);
  Unlock(UnlockType::Worker);
  Unlock(UnlockType::CashRegister);
  EventCenter::PostEvent<OnCompleteCarDelivery>();
  EXPECT_EQ(Saved::BattlePassTrackMedals(), 25 + 10 + 5 + 3);
  for (const auto difficulty :
       {Difficulty::Easy, Difficulty::Medium, Difficulty::Hard, Difficulty::Invalid}) {
    EventCenter::PostEvent(OnClaimDailyQuestTaskReward{.Difficulty = difficulty});
  }
  EXPECT_EQ(Saved::BattlePassTrackMedals(), 43 + 20 + 40 + 60);
  EXPECT_EQ(Pass().CurrentRewardTrackIndex(), 1);
  EXPECT_FLOAT_EQ(Pass().GetCurrentLevelProgress(), 0.63f);
  EXPECT_EQ(Pass().UnclaimedRewardNum(), 1);
}

TEST_F(PassTest, OneClaimGivesAllThatIsReachedAndNothingTwice) {
  Begin();
  EXPECT_FALSE(Pass().GetAllReward());
  Pass().DebugSetMedal(320);
  EXPECT_EQ(Pass().UnclaimedRewardNum(), 2);  // the second level gives nothing for free
  EXPECT_TRUE(Pass().GetAllReward());
  EXPECT_EQ(Wallet::Of(CurrencyType::Money).Amount(), 500);
  EXPECT_TRUE(SaveDataManager::Instance().UnlockedHeadIds().Contains(6));
  EXPECT_FALSE(Pass().GetAllReward());

  Pass().GetPremium();
  EXPECT_EQ(Pass().UnclaimedRewardNum(), 3);
  EXPECT_TRUE(Pass().GetAllReward());
  EXPECT_GE(Wallet::Of(CurrencyType::Money).Amount(), 1500);
  EXPECT_EQ(Pass().GetSeasonalBuffValue(BattlePassRewardType::MOVE_SPEED), 5);
  EXPECT_EQ(Pass().UnclaimedRewardNum(), 0);
}

TEST_F(PassTest, ALevelIsBoughtForGemsTheFirstForNothingTheLastOnce) {
  Begin();
  const Wallet gems = Wallet::Of(CurrencyType::Gem);
  Pass().DebugSetMedal(150);
  EXPECT_TRUE(Pass().BuyOneRewardTrack(Pass().LevelPrice()));
  EXPECT_EQ(Saved::BattlePassTrackMedals(), 200);
  EXPECT_FALSE(Pass().BuyOneRewardTrack(Pass().LevelPrice()));  // he has no gems
  gems.Gain(120);
  EXPECT_TRUE(Pass().BuyOneRewardTrack(Pass().LevelPrice()));
  EXPECT_EQ(gems.Amount(), 70);
  Pass().DebugSetMedal(430);  // the last medals came while he was asked
  EXPECT_FALSE(Pass().BuyOneRewardTrack(Pass().LevelPrice()));
  EXPECT_EQ(gems.Amount(), 70);
  EXPECT_EQ(Saved::BattlePassTrackMedals(), 430);
}

TEST_F(PassTest, ASeasonThatBeganByAClockThatWasAheadEndsWithThatOfToday) {
  Begin(false);
  Pass().DebugSetMedal(250);
  Saved::BattlePassNextResetDate.Set(engine::Clock::UtcNow() + engine::TimeSpan::FromDays(600));
  AskTime();
  EXPECT_LE(Pass().RemainTimeSpan().TotalDays(), 30);
  EXPECT_EQ(Saved::BattlePassTrackMedals(), 250);
}

TEST_F(PassTest, ThePremiumPassOutlivesASeasonOfWhichNobodyKnewThatItWasOver) {
  Begin();
  Saved::isFirstBattlepassSkip.Set(false);
  EXPECT_TRUE(BattlePass::IsForSale());
  Pass().DebugSetMedal(250);
  SaveTogether();
  End();
  clock.Advance(31 * kDay);
  Begin(false);
  EXPECT_FALSE(BattlePass::IsForSale());
  Pass().GetPremium();  // for a payment that took days
  AskTime();
  EXPECT_EQ(Saved::BattlePassTrackMedals(), 0);
  EXPECT_TRUE(Saved::HasBattlePassPremium());
  for (int days = 0; days < 40; days += 10) Advance(10 * kDay);
  EXPECT_FALSE(Saved::HasBattlePassPremium());
}

TEST_F(PassTest, MedalsStopAtTheLargestNumber) {
  Begin();
  Pass().DebugSetMedal(INT_MAX - 1);
  Unlock(UnlockType::Store);
  EXPECT_EQ(Saved::BattlePassTrackMedals(), INT_MAX);
}

// Whoever begins on whatever day finds a season running, and another one after it.
TEST_F(PassTest, SeasonsFollowOneAnotherByThemselves) {
  for (const int startDay : {2, 29, 30, 800}) {
    SCOPED_TRACE(startDay);
    clock.SetUtc(engine::DateTime(638396640000000000) + engine::TimeSpan::FromDays(startDay + 0.5));
    Begin(false);
    Pass().DebugSetMedal(250);
    Pass().GetPremium();
    Pass().GetAllReward();
    EXPECT_EQ(Pass().SeasonNumber(), 0);
    AskTime();  // later than the game has started
    const int season = Pass().SeasonNumber();
    EXPECT_EQ(season, startDay / 30 + 1);
    const double left = Pass().RemainTimeSpan().TotalDays();
    EXPECT_NEAR(left, 30 - startDay % 30, 0.01);

    Advance((left - 0.1) * kDay);
    EXPECT_EQ(Saved::BattlePassTrackMedals(), 250);
    Advance(0.2 * kDay);
    EXPECT_EQ(Pass().SeasonNumber(), season + 1);
    EXPECT_EQ(Saved::BattlePassTrackMedals(), 0);
    EXPECT_FALSE(Saved::HasBattlePassPremium());
    EXPECT_EQ(Pass().GetSeasonalBuffValue(BattlePassRewardType::MOVE_SPEED), 0);
    EXPECT_FALSE(BattlePassManager::IsClaimed(0, false));

    // It ends as well while nobody plays.
    Pass().DebugSetMedal(120);
    SaveTogether();
    End();
    clock.Advance(31 * kDay);
    Begin();
    EXPECT_EQ(Saved::BattlePassTrackMedals(), 0);
    End();
    framework::SaveDataHelper::DeleteSaveFile();
  }
}

}  // namespace
}  // namespace game
