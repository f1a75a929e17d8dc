/*
 * Checks the idle income against a backend whose time the tests move by hand, while the device has
 * a fake clock of its own. Begin starts the game with the first store open, Synchronise moves the
 * backend's time on and fetches it, and Claim returns by how much the money grew. End followed by
 * Begin plays a restart on the same save.
 */
#include "engine/base/Clock.h"
#include "framework/ServerTimeHelper.h"
#include "game/growth/StoreProgressManager.h"
#include "game/progression/IncomeUtility.h"
#include "game/progression/StoreTest.h"

namespace game {
namespace {

using enum MapName;

// The player has half of the first store, which can hold 600 then.
class IncomeUtilityTest : public StoreTest {
 protected:
  IncomeUtilityTest() {
    // One of the two buildings below is bought, so half of 1200 is the limit of 600. The bakery
    // stays closed.
    WriteTable("StoreConfig", "pk_key,store_name,max_income\n0,Market,1200\n1,Bakery,2400\n");
    WriteGraph({"1_1 Building 5 -", "1_2 Building 5 1_1"});
    backend = [this](const engine::HttpQuery&) {
      return "timestamp=" + std::to_string(serverTime_.UnixSeconds()) + ";;;";
    };
  }

  void Begin() {
    Start();
    // After a restart the building is already in the save and isn't added again.
    if (Player().PlayerPropertiesSaveData().empty()) Player().AddPlayerProperties("1_1");
    Player().UnlockMap(Map1_FarmersMarket);
    IncomeUtility::GetCurrIncome(Map1_FarmersMarket);  // from here on it earns
  }
  // The backend tells the time, which goes on by that many minutes before.
  void Synchronise(double minutes) {
    serverTime_ += engine::TimeSpan::FromSeconds(60 * minutes);
    framework::ServerTimeHelper::Instance().GetServerTime();
    // The answer is handled in the frames that follow the request.
    RunFrames();
  }
  static int Earned() { return IncomeUtility::GetCurrIncome(Map1_FarmersMarket); }
  static int Claim(bool isDouble = false, MapName store = Map1_FarmersMarket) {
    const int before = Player().CurrentMoney();
    IncomeUtility::ClaimIdleIncome(store, "", "", isDouble);
    return Player().CurrentMoney() - before;
  }

  // Declared before serverTime_, and therefore constructed before that reads the clock.
  engine::FakeClock device;

 private:
  engine::DateTime serverTime_ = engine::Clock::UtcNow();
};

TEST_F(IncomeUtilityTest, EarnsByTheBackendsClockUntilItIsFull) {
  Begin();
  EXPECT_EQ(Earned(), 0) << "nobody knows the time";
  Synchronise(30);
  // 30 of 120 minutes are a quarter of 600.
  EXPECT_EQ(Earned(), 150);
  EXPECT_EQ(IncomeUtility::GetIncomePerMinute(Map1_FarmersMarket), 5);
  EXPECT_EQ(IncomeUtility::GetRemainMinuteToClaim(Map1_FarmersMarket), 90);
  Synchronise(29.5);
  // 30 and 29.5 minutes make 59.5.
  EXPECT_EQ(IncomeUtility::GetPassedMinutes(Map1_FarmersMarket), 60) << "to the even neighbour";
  Synchronise(1000);
  EXPECT_TRUE(IncomeUtility::isIncomeReady(Map1_FarmersMarket));
  // 1059.5 minutes have passed, but no more than 120 count.
  EXPECT_EQ(Earned(), 600);
  EXPECT_EQ(IncomeUtility::GetClaimableIncome(), 600) << "the bakery is closed";
  EXPECT_EQ(IncomeUtility::GetLimitIncome(Map2_Bakery), 0);
}

TEST_F(IncomeUtilityTest, AStoreThatIsNotOpenPaysNothing) {
  Begin();
  // Even a saved minimum isn't paid out while the store is closed.
  Player().SetStoreMinCollectMoney(Map2_Bakery, 50);
  EXPECT_EQ(Claim(/*isDouble=*/false, Map2_Bakery), 0);
}

TEST_F(IncomeUtilityTest, IsClaimedOnceThoughTheGameIsKilledRightAfter) {
  Begin();
  Synchronise(120);
  // The full 600, twice.
  EXPECT_EQ(Claim(/*isDouble=*/true), 1200);
  EXPECT_EQ(Claim(), 0);
  End();
  Begin();
  Synchronise(0);
  EXPECT_EQ(Player().CurrentMoney(), 1200);
  EXPECT_EQ(Claim(), 0);
  Synchronise(60);
  // The charge began anew with the claim in the first run, so an hour gives half of 600.
  EXPECT_EQ(Claim(), 300);
}

TEST_F(IncomeUtilityTest, NobodyGainsByTheDateOfTheDevice) {
  Begin();
  Synchronise(120);
  Claim();
  End();
  device.SetUtc(engine::DateTime::UnixEpoch());
  Begin();
  Player().SetStoreMinCollectMoney(Map1_FarmersMarket, 50);
  // The minimum alone, as the progress is 0. This claim must keep the old start, since the device
  // says 1970.
  EXPECT_EQ(Claim(), 50) << "without the backend's time";
  Synchronise(0);
  EXPECT_EQ(Earned(), 0);
}

TEST_F(IncomeUtilityTest, ADateAheadDoesNotKeepTheStoreFromEarning) {
  Begin();
  Player().SetStoreIncomeCollectedTime(Map1_FarmersMarket, engine::DateTime::Max());
  Synchronise(0);
  // The first look with a known time replaces the start in the future by now, from which the next
  // hour counts.
  EXPECT_EQ(Earned(), 0);
  Synchronise(60);
  EXPECT_EQ(Earned(), 300);
}

}  // namespace
}  // namespace game
