#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreProgressManager.h"
#include "game/progression/StoreTest.h"

namespace game {
namespace {

using enum MapName;

class RemodelSystemManagerTest : public StoreTest {
 protected:
  RemodelSystemManagerTest() {
    SwitchOn("EnableRemodelSystem");
    WriteTable("GameConfig", "pk_key,value\nRemodelUnlockStoreNum,1\n");
    WriteGraph({"1_1 Building 5 -", "1_2 MartExpansion 5 1_1", "1_67 Store 500 1_2"});
  }

  static RemodelSystemManager& Remodel() { return RemodelSystemManager::Instance(); }
  static StoreProgressManager& Progress() { return StoreProgressManager::Instance(); }
  // The player has all of the first store, and builds it anew.
  void RemodelFirstStore() {
    for (const char* key : {"1_1", "1_2"}) {
      Player().AddPlayerProperties(key);
      Progress().IncrementUnlockedNum(Map1_FarmersMarket, false);
    }
    Remodel().UpdateStatus();
    Remodel().IncrementStoreLevel(Map1_FarmersMarket);
  }
};

TEST_F(RemodelSystemManagerTest, CountsWhatIsBoughtOfAStore) {
  Start();
  EXPECT_EQ(Progress().GetStoreTotalUnlockableNum(Map1_FarmersMarket), 2);
  EXPECT_EQ(Progress().GetStoreProgress(Map2_Bakery), 0);
  Player().AddPlayerProperties("1_1");
  Progress().IncrementUnlockedNum(Map1_FarmersMarket, false);
  EXPECT_EQ(Progress().GetStoreProgress(Map1_FarmersMarket), 0.5f);
  EXPECT_EQ(Progress().GetStoreTotalUnlockedExpansionNum(Map1_FarmersMarket), 0);
  RunFrames();
  End();
  Start();
  Player().AddPlayerProperties("1_2");
  Progress().IncrementUnlockedNum(Map1_FarmersMarket, true);
  EXPECT_EQ(Progress().GetStoreUnlockNum(Map1_FarmersMarket), 2);
  EXPECT_EQ(Progress().GetStoreTotalUnlockedExpansionNum(Map1_FarmersMarket), 1);
}

TEST_F(RemodelSystemManagerTest, OpensWithEnoughCompleteStoresAndLocksWhatIsOld) {
  Start();
  Remodel().UpdateStatus();
  EXPECT_FALSE(Remodel().IsEnableAndUnlockRemodel());
  Remodel().CheckIfIncrementUnlockNodeLevel("1_1");
  EXPECT_EQ(Remodel().GetUnlockNodeLevel("1_1"), 0);
  RemodelFirstStore();
  EXPECT_TRUE(Remodel().IsCurrentStoreRemodel());
  EXPECT_EQ(Progress().GetStoreProgress(Map1_FarmersMarket), 0);
  EXPECT_FALSE(UnlockManager::IsNodeUnlocked("1_1"));
  Remodel().CheckIfIncrementUnlockNodeLevel("1_1");
  EXPECT_TRUE(UnlockManager::IsNodeUnlocked("1_1"));
  RunFrames();
  End();
  Start();
  EXPECT_TRUE(UnlockManager::IsNodeUnlocked("1_2")) << "before anybody has looked";
  Remodel().UpdateStatus();
  EXPECT_TRUE(UnlockManager::IsNodeUnlocked("1_1"));
  EXPECT_FALSE(UnlockManager::IsNodeUnlocked("1_2"));
  EXPECT_EQ(Progress().GetStoreUnlockNum(Map1_FarmersMarket), 1);
}

TEST_F(RemodelSystemManagerTest, StaysOpenForWhoeverHasAStar) {
  Start();
  RemodelFirstStore();
  WriteTable("GameConfig", "pk_key,value\nRemodelUnlockStoreNum,2\n");
  RunFrames();
  End();
  Start();
  Remodel().UpdateStatus();
  EXPECT_TRUE(Remodel().IsCurrentStoreRemodel());
}

TEST_F(RemodelSystemManagerTest, EverythingIsBoughtOnceMore) {
  Start();
  RemodelFirstStore();
  RunFrames();
  OpenAgain();
  EXPECT_EQ(Things(), "");
  EXPECT_EQ(Pads(), "1_1");
  Player().ChangeMoneyAmount(10);
  StandOn(0);
  Wait(2.5);
  EXPECT_EQ(Things(), "1_1");
  EXPECT_EQ(Pads(), "1_2");
  OpenAgain();
  EXPECT_EQ(Things(), "1_1");
  EXPECT_EQ(Pads(), "1_2");
  EXPECT_EQ(Player().CurrentMoney(), 5);
  EXPECT_EQ(Player().PlayerPropertiesSaveData().size(), 2);
}

TEST_F(RemodelSystemManagerTest, TheNextStoreIsNotBoughtTwiceAndHoldsNothingUp) {
  WriteTable("StoreConfig", "pk_key,store_name,required_node\n0,Market,\n1,Bakery,1_3\n");
  WriteGraph({"1_1 Building 5 -", "1_2 MartExpansion 5 1_1", "1_3 Store 500 1_2", "1_4 Building 5 1_3"});
  Start();
  for (const char* key : {"1_3", "1_4"}) Player().AddPlayerProperties(key);
  Player().UnlockMap(Map2_Bakery);
  RemodelFirstStore();
  RunFrames();
  OpenAgain();
  ASSERT_EQ(Progress().GetStoreProgress(Map1_FarmersMarket), 0);
  Player().ChangeMoneyAmount(15);
  for (const char* pad : {"1_1", "1_2", "1_4"}) {
    EXPECT_EQ(Pads(), pad);
    StandOn(pad[2] - '1');
    Wait(2.5);
  }
  EXPECT_EQ(Pads(), "");
  EXPECT_EQ(Progress().GetStoreProgress(Map1_FarmersMarket), 1);
}

TEST_F(RemodelSystemManagerTest, WhatTakesItsTimeIsPaidOnce) {
  WriteTable("RemodelBuildTimerConfig", "pk_key,star_1\nstore_1,1\n");
  WriteTable("RemodelConfig", "pk_key,build_timer,node_cost_multiplier\nstore1_1,600,1\n");
  Start();
  RemodelFirstStore();
  RunFrames();
  OpenAgain();
  Player().ChangeMoneyAmount(10);
  StandOn(0);
  Wait(2.5);
  EXPECT_TRUE(Remodel().IsContructingNode("1_1"));
  OpenAgain();
  EXPECT_EQ(Player().CurrentMoney(), 5);
  EXPECT_TRUE(Remodel().IsContructingNode("1_1"));
  EXPECT_EQ(Things() + Pads(), "");
  Remodel().SetContructingNodeEndTime("1_1", engine::DateTime::Min());
  RunFrames();
  OpenAgain();
  EXPECT_EQ(Pads(), "") << "nobody knows the time";
}

}  // namespace
}  // namespace game
