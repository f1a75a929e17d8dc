#include "engine/base/Clock.h"
#include "engine/base/Random.h"
#include "engine/base/Text.h"
#include "framework/ServerTimeHelper.h"
#include "game/growth/RunningBoosts.h"
#include "game/growth/UpgradeManager.h"
#include "game/spin/DailySpin.h"
#include "game/spin/SpinProperties.h"
#include "game/tables/ConfigTest.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

class DailySpinTest : public ConfigTest {
 protected:
  DailySpinTest() {
    Apply({{"DailySpinConfig",
            "pk_key,value,rewardValue,rewardType\nAllDailySpinTime,3,0,-\nDailySpinInterval,6,0,-\n"
            "moneyPack_1,10,100,1\nmoneyPack_2,10,250,1\nrvTicket_1,10,2,3\nmoveSpeedIncrease,10,5,2\n"
            "doubleEarnedMoney,10,3,2\nmoneyPack_3,50,1000,1\n"}});
    backend = [](const engine::HttpQuery&) {
      return engine::Format("timestamp={0};;;", engine::Clock::UtcNow().UnixSeconds());
    };
    framework::ServerTimeHelper::Instance().GetServerTime();
    RunFrames(2);
    Wheel().Prepare();
  }
  static DailySpin& Wheel() { return DailySpin::Instance(); }

  engine::FakeClock clock;
};

TEST_F(DailySpinTest, DrawsByWeight) {
  const struct {
    float roll;
    int segment;
  } cases[] = {{0, 0}, {0.1f, 0}, {0.12f, 1}, {0.45f, 4}, {0.52f, 5}, {1, 5}};
  for (const auto& expected : cases) {
    engine::Random::Shared().Foretell({expected.roll});
    EXPECT_EQ(Wheel().Draw(), expected.segment) << expected.roll;
  }
}

TEST_F(DailySpinTest, AFreeTurnAndTwoMoreInEveryPeriod) {
  for (int period = 0; period < 3; ++period) {
    EXPECT_TRUE(DailySpin::IsFree());
    DailySpin::RefreshPeriod();
    Wheel().Take(0);
    EXPECT_FALSE(DailySpin::IsFree());
    Wheel().Take(2);
    EXPECT_FALSE(DailySpin::IsAllSpent());
    Wheel().Take(5);
    EXPECT_TRUE(DailySpin::IsAllSpent());
    EXPECT_FALSE(DailySpin::RefreshPeriod());
    engine::Frame::Run(6 * 3600);
  }
  EXPECT_EQ(Wallet::Of(CurrencyType::Money).Amount(), 3 * 1100);
  EXPECT_EQ(Wallet::Of(CurrencyType::RvTicket).Amount(), 6);
}

TEST_F(DailySpinTest, NobodyWaitsForTheYearsThatHisClockWasAhead) {
  DailySpin::RefreshPeriod();
  Wheel().Take(0);
  PlayerPrefsProperties::DailySpinResetDate.Set(engine::Clock::UtcNow() + engine::TimeSpan::FromDays(600));
  EXPECT_FALSE(DailySpin::IsFree());
  engine::Frame::Run(6 * 3600);
  EXPECT_TRUE(DailySpin::IsFree());
}

TEST_F(DailySpinTest, ABoostIsKeptWithItsTurnAndBeginsWhenTheWheelHasStopped) {
  constexpr RvBoosterType kSpeed = RvBoosterType::MOVE_MENT_SPEED;
  Wheel().Take(3);
  EXPECT_EQ(RunningBoosts::Instance().SecondsLeft(kSpeed), 300);
  EXPECT_FALSE(UpgradeManager::Instance().IsRvBoostActive(UpgradeType::MOVE_MENT_SPEED));
  Wheel().Show(3);
  EXPECT_EQ(RunningBoosts::Instance().SecondsLeft(kSpeed), 300);
  EXPECT_TRUE(UpgradeManager::Instance().IsRvBoostActive(UpgradeType::MOVE_MENT_SPEED));
}

}  // namespace
}  // namespace game
