#include "framework/EventCenter.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/popups/PopupEvents.h"
#include "game/progression/ProgressionEvents.h"
#include "game/progression/StoreTest.h"
#include "game/save/StateProperties.h"
#include "game/store/building/MartExpansionManager.h"
#include "game/store/building/StoreManager.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;

using framework::EventCenter;

class UnlockManagerTest : public StoreTest {
 protected:
  void Own(const std::string& keys) {
    for (const auto key : engine::Split(keys, ' ')) Player().AddPlayerProperties(std::string(key));
  }
  void Buy(size_t node) {
    Player().ChangeMoneyAmount(5);
    StandOn(node);
    Wait(2.5);
    StepOff();
    Wait(0.1);
  }
};

TEST_F(UnlockManagerTest, LaysThePadsOfWhatCanBeBoughtNext) {
  WriteGraph({"1_1 Building 5 -", "1_2 Building 5 1_1", "1_3 Building 5 1_1", "1_4 Building 5 1_2,1_3",
              "1_5 Building 5 1_4"});
  struct Case {
    std::string owned, pads;
  };
  for (const Case& expected :
       {Case{"1_9", "1_1"}, Case{"1_1", "1_2 1_3"}, Case{"1_1 1_2", "1_3"}, Case{"1_1 1_3 1_2", "1_4"},
        Case{"1_1 1_2 1_4", "1_3"}, Case{"1_1 1_2 1_3 1_4 1_5", ""}}) {
    Own(expected.owned);
    Open();
    EXPECT_EQ(Pads(), expected.pads) << "with " << expected.owned;
    framework::SaveDataHelper::DeleteSaveFile();
    End();
  }
}

// As saves have it that were made by older plans.
TEST_F(UnlockManagerTest, GivesThePlayerWhatBelongsToThatWhichHeHas) {
  WriteTable("StoreConfig", "pk_key,store_name,required_node\n0,Market,\n1,Bakery,1_2\n");
  WriteGraph({"1_1 Building 5 -", "1_2 Store 500 1_1", "1_3 Building 5 1_2", "1_4 MartExpansion 5 1_3",
              "1_5 Building 5 1_4", "1_6 Building 5 1_5", "1_7 MartExpansion 5 1_6"});
  Own("1_1 1_5");
  Player().UnlockMap(MapName::Map2_Bakery);
  Open();
  EXPECT_EQ(Pads(), "1_3") << "the bakery is open";
  EXPECT_TRUE(Player().HasBought("1_4")) << "where the fifth thing stands";
  EXPECT_FALSE(Player().HasBought("1_7"));
}

TEST_F(UnlockManagerTest, GoesOnThroughWhatThePlayerHasAndLaysNoPadTwice) {
  WriteGraph({"1_1 Building 5 -", "1_2 Building 5 1_1", "1_3 Building 5 1_1", "1_4 Building 5 1_3",
              "1_5 Building 5 1_4", "1_6 Building 5 1_2"});
  Own("1_1 1_2 1_4");
  Open();
  EXPECT_EQ(Pads(), "1_3 1_6");
  EventCenter::PostEvent(OnBuyNodeWithData{.Key = "1_1"});
  Wait(0.1);
  EXPECT_EQ(Pads(), "1_3 1_6");
  Buy(2);
  EXPECT_EQ(Pads(), "1_6 1_5");
}

TEST_F(UnlockManagerTest, WhatIsBuiltAnewIsForSaleNoMore) {
  SwitchOn("EnableRemodelSystem");
  WriteTable("GameConfig", "pk_key,value\nRemodelUnlockStoreNum,0\n");
  WriteGraph({"1_1 Building 5 -"});
  Own("1_1");
  Open();
  RemodelSystemManager::Instance().IncrementStoreLevel(MapName::Map1_FarmersMarket);
  Wait(0.1);
  OpenAgain();
  const UnlockManager& graph = *UnlockManager::Instance();
  ASSERT_EQ(Pads(), "1_1");
  EXPECT_TRUE(graph.HasUnlockableNode(UnlockType::Field, -1));
  EXPECT_FALSE(graph.HasObjectUnlocked(UnlockType::Field));
  Buy(0);
  EXPECT_EQ(Things(), "1_1");
  EXPECT_FALSE(graph.HasUnlockableNode(UnlockType::Field, -1));
  EXPECT_EQ(graph.GetObjectUnlockNum(UnlockType::Field), 1);
}

TEST_F(UnlockManagerTest, TheFirstPadComesWithTheLastOfTheStartMoney) {
  WriteGraph({"1_1 Building 5 -", "1_2 Building 5 1_1"});
  Saved::CurrentTutorialGuide.Set(TutorialGuideStep::PickUpMoney);
  Open();
  EXPECT_EQ(Pads(), "");
  const LockCount menu;
  EventCenter::PostEvent(LockMainMenuEvent{.IsLock = true});
  UnlockManager::Instance()->InitRoot();
  Wait(0.1);
  EXPECT_EQ(Pads(), "1_1");
  EXPECT_EQ(menu.count, 0);
  OpenAgain();
  EXPECT_EQ(Pads(), "");
  Saved::StartMoneyPackPickedList.Set(std::vector<std::string>(Saved::kStartMoneyBills, "bill"));
  OpenAgain();
  EXPECT_EQ(Pads(), "1_1");
  Buy(0);
  UnlockManager::Instance()->InitRoot();
  Wait(0.1);
  EXPECT_EQ(Things(), "1_1");
}

TEST_F(UnlockManagerTest, AStoreGrowsWithItsExpansions) {
  WriteGraph({"1_1 MartExpansion 5 -", "1_2 MartExpansion 5 1_1"});
  WriteTemplate("wall", "object Wall\n");
  WriteTemplate("hall", "object Hall\n");
  WriteTemplate("annexe", "object Annexe\n");
  expansions = R"(        - UnlockParticleTransform=none
          enableObjDetails:
            - ObjectRef=hall Target=Player
            - ObjectRef=wall Target=Player ExpansionToDisableAt=1
        - UnlockParticleTransform=none
          enableObjDetails:
            - ObjectRef=annexe Target=Player
)";
  const auto stands = [](const char* name) { return engine::SceneObject::FindByName(name) != nullptr; };
  Open();
  EXPECT_TRUE(StoreManager::Instance()->IsInit());
  EXPECT_EQ(MartExpansionManager::Instance()->MartExpansionNum(), 1);
  EXPECT_TRUE(stands("Hall") && stands("Wall") && !stands("Annexe"));
  Buy(0);
  EXPECT_TRUE(stands("Hall") && !stands("Wall") && stands("Annexe"));
  Buy(1);
  EXPECT_TRUE(stands("Hall") && stands("Annexe"));
  OpenAgain();
  EXPECT_TRUE(StoreManager::Instance()->IsInit());
  EXPECT_TRUE(stands("Hall") && !stands("Wall") && stands("Annexe"));
}

TEST_F(UnlockManagerTest, AStoreOpensThoughAPartOfItCannotBeLoaded) {
  WriteGraph({"1_1 Building 5 -"});
  WriteTemplate("hall", "object Hall\n");
  expansions =
      "        - UnlockParticleTransform=none\n          enableObjDetails:\n            - ObjectRef=hall "
      "Target=Player\n";
  Open();
  End();
  WriteTemplate("hall", "object Hall\n  NoSuchThing\n");
  Open();
  EXPECT_TRUE(StoreManager::Instance()->IsInit());
}

TEST_F(UnlockManagerTest, TheNextStoreIsPaidAtOnceAndOnlyWithEnoughMoney) {
  SwitchOn("EnableStoreUnlockPlot");
  WriteTable("StoreConfig", "pk_key,store_name,required_node\n0,Market,\n1,Bakery,1_1\n");
  WriteGraph({"1_1 Building 5 -", "1_2 Store 500 1_1"});
  Own("1_1");
  Open();
  Player().ChangeMoneyAmount(500);
  StandOn(1);
  Wait(2);
  Player().ChangeMoneyAmount(-1);
  Wait(2);
  EXPECT_EQ(Player().CurrentMoney(), 499);
  EXPECT_EQ(Pads(), "1_2");
  StepOff();
  Wait(0.1);
  Player().ChangeMoneyAmount(2);
  StandOn(1);
  Wait(2.9);
  EXPECT_EQ(Player().CurrentMoney(), 501);
  Wait(0.3);
  OpenAgain();
  EXPECT_EQ(Player().CurrentMoney(), 1);
  EXPECT_TRUE(Player().IsStoreUnlock(MapName::Map2_Bakery));
  EXPECT_EQ(Pads(), "");
}

}  // namespace
}  // namespace game
