/*
 * Plays whole stores in simulated time and checks how pads take cash, tickets, videos and gems,
 * what is saved, and what follows a purchase. A test writes its graph and tables before Open(),
 * then fills the purse, puts the player on a pad with StandOn() and lets time run with Wait().
 * OpenAgain() goes on from what was saved. Tests with several cases delete the save and call End()
 * after each, so that none inherits the purse or nodes of another.
 */
#include "engine/base/Random.h"
#include "engine/picture/Camera.h"
#include "engine/scene/Facts.h"
#include "framework/EventCenter.h"
#include "game/ads/AdNetworkMediationInitializer.h"
#include "game/ads/AdProperties.h"
#include "game/ads/AdmobAdNetworkMediation.h"
#include "game/growth/GrowthProperties.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/hud/NextGoalUI.h"
#include "game/progression/StoreTest.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/StageEvents.h"
#include "game/store/building/CameraPanManager.h"
#include "platform/ads/AdScript.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;

using framework::EventCenter;

// A line of the graph gives key, kind, price and the nodes that must be bought first, with "-" for
// none; a further number asks for that many videos. StandOn() counts the lines from 0.
class UnlockPlotTest : public StoreTest {
 protected:
  UnlockPlotTest() {
    WriteGraph({"1_1 Building 5 -", "1_2 Building 5 1_1", "1_3 Building 5 1_2", "1_4 Building 95 1_3"});
  }
};

TEST_F(UnlockPlotTest, TheFirstMoneyBuysTheFirstThreeNodesAndTheyStandAfterARestart) {
  Open();
  Player().ChangeMoneyAmount(15);
  EXPECT_EQ(Pads(), "1_1");
  for (int node = 0; node < 3; ++node) {
    StandOn(node);
    Wait(2.5);
  }
  EXPECT_EQ(Things(), "1_1 1_2 1_3");
  EXPECT_EQ(Pads(), "1_4");
  EXPECT_EQ(Player().CurrentMoney(), 0);
  OpenAgain();
  EXPECT_EQ(Things(), "1_1 1_2 1_3");
  EXPECT_EQ(Pads(), "1_4");
  EXPECT_EQ(Player().CurrentMoney(), 0);
  EXPECT_EQ(Saved::UserLevel(), 3);
}

TEST_F(UnlockPlotTest, APriceIsPaidInStepsThatFitItAndThePurse) {
  // `step` is there for the reader and isn't compared. A price of 95 is paid in steps of 9: three
  // leave 95 - 27 = 68, and after ten the eleventh takes only the last 5. A purse of 35 gives
  // eleven steps of 3 and then its last 2, which leaves 200 - 35 = 165.
  struct Case {
    int price, money, step, visitSteps, leftToPay, leftMoney;
  };
  for (const Case& expected :
       {Case{95, 1000, 9, 3, 68, 973}, Case{95, 1000, 9, 11, 0, 905}, Case{15, 1000, 1, 2, 13, 998},
        Case{25, 1000, 2, 2, 21, 996}, Case{500, 12, 1, 2, 498, 10}, Case{200, 35, 3, 20, 165, 0}}) {
    WriteGraph({engine::Format("1_1 Building {0} -", expected.price)});
    Open();
    Player().ChangeMoneyAmount(expected.money);
    UnlockPlot* pad = Pad("1_1");
    StandOn(0);
    // The first step falls about 0.5 seconds after he arrives, the others 0.15 apart, and the
    // extra 0.1 ends the visit between two steps. Three steps make 0.9: after the one at 0.8,
    // before the one at 0.95.
    Wait(0.5 + 0.1 + 0.15 * (expected.visitSteps - 1));
    StepOff();
    Wait(0.5);
    EXPECT_EQ(pad->UnlockPrice, expected.leftToPay) << expected.price << " with " << expected.money;
    EXPECT_EQ(Player().CurrentMoney(), expected.leftMoney);
    framework::SaveDataHelper::DeleteSaveFile();
    End();
  }
}

// The second one comes up where the first has just been paid for.
TEST_F(UnlockPlotTest, TakesNothingFromWhoeverStoodThereBeforeUntilHeTakesAStep) {
  Open();
  UnlockNode& second = *UnlockNode::TryGetUnlockNode("1_2");
  const auto isPaidAfter = [&](float step) {
    MainPlayerController::Instance()->Owner().SetPosition(second.Owner().Position() + glm::vec3(step, 0, 0));
    Wait(2.5);
    return Things() == "1_1 1_2";
  };
  second.Owner().SetPosition({0.8f, 0, 0});
  Player().ChangeMoneyAmount(100);
  StandOn(0);
  Wait(4);
  EXPECT_EQ(Pads(), "1_2");
  EXPECT_EQ(Player().CurrentMoney(), 95);
  // Both places lie 0.4 from the middle of the second pad, at x = 0.4 and x = 1.2, so the distance
  // to the pad can't be what decides.
  EXPECT_FALSE(isPaidAfter(-0.4f));
  EXPECT_TRUE(isPaidAfter(0.4f));
}

TEST_F(UnlockPlotTest, TakesNothingAtItsEdgeFromWhoeverTradesThere) {
  constexpr float kEdge = 1.4f;
  constexpr float kPlate = 1;
  const auto stepTo = [](float x, double seconds) {
    MainPlayerController::Instance()->Owner().SetPosition({x, 0, 0});
    Wait(seconds);
    return Player().CurrentMoney();
  };
  for (const char* pad : {"1_1 Building 95 -", "1_1 Building 95 - 1"}) {
    SCOPED_TRACE(pad);
    WriteGraph({pad});
    Open();
    // The field reaches from 0.9 to 2.9 along x, so the edge and the plate both lie within it, 0.5
    // and 0.9 from its middle. Only his place on the pad differs.
    engine::Blueprint::Parse("object Field at 1.9 0\n  Area Radius=1\n  ItemArea itemId=1\n", "field")
        ->Copy();
    Player().ChangeMoneyAmount(100);
    Player().ChangeRvTicketAmount(1);
    EXPECT_EQ(stepTo(kEdge, 4), 100);
    const int left = stepTo(kPlate, 1);
    EXPECT_EQ(stepTo(kEdge, 4), left) << "he has only crossed its plate";
    EXPECT_EQ(Things(), "");
    stepTo(kPlate, 4);
    EXPECT_EQ(Things(), "1_1");
    framework::SaveDataHelper::DeleteSaveFile();
    End();
  }
}

TEST_F(UnlockPlotTest, NothingIsPaidBelowAnOpenBox) {
  Open();
  Player().ChangeMoneyAmount(100);
  for (int node = 0; node < 3; ++node) {
    StandOn(node);
    Wait(2.5);
  }
  StandOn(3);
  Wait(0.8);
  // Three nodes cost 15 of the 100, so less than 85 shows that the fourth is already being paid
  // when the box opens.
  const int money = Player().CurrentMoney();
  EXPECT_LT(money, 85);
  GameJoystick::OnShowPopUpLockMovement(true);
  Wait(5);
  EXPECT_EQ(Player().CurrentMoney(), money);
  GameJoystick::OnShowPopUpLockMovement(false);
  Wait(1);
  EXPECT_LT(Player().CurrentMoney(), money);
}

TEST_F(UnlockPlotTest, WhereOnlyTheWholePriceCountsTheRestComesBack) {
  SwitchOn("EnableUnlockNewPlotWithEnoughMoney");
  WriteGraph({"1_1 Building 95 -"});
  Open();
  Player().ChangeMoneyAmount(94);
  UnlockPlot* pad = Pad("1_1");
  StandOn(0);
  Wait(3);
  EXPECT_EQ(pad->UnlockPrice, 95);
  StepOff();
  Wait(0.2);
  Player().ChangeMoneyAmount(1);
  StandOn(0);
  Wait(1);
  EXPECT_LT(pad->UnlockPrice, 95);
  // The pad counts down while the purse still holds 95: here the money goes only with the whole
  // price, so after stepping off the pad asks for 95 again.
  EXPECT_EQ(Player().CurrentMoney(), 95);
  StepOff();
  Wait(1);
  EXPECT_EQ(pad->UnlockPrice, 95);
  StandOn(0);
  Wait(4);
  EXPECT_EQ(Things(), "1_1");
  EXPECT_EQ(Player().CurrentMoney(), 0);
}

TEST_F(UnlockPlotTest, WhatHasBecomeCheaperCostsNobodyMore) {
  WriteGraph({"1_1 Building 150 -", "1_2 Building 150 1_1"});
  Open();
  Player().ChangeMoneyAmount(1000);
  StandOn(0);
  Wait(0.6);  // one step
  StepOff();
  Wait(2);
  // One step of 150 takes 15, which leaves 135 to pay and 985 in the purse. The new price of 89 is
  // below that rest, so 89 is asked and 896 remains; the old rest would leave 850.
  ASSERT_EQ(Pad("1_1")->UnlockPrice, 135);
  WriteGraph({"1_1 Building 89 -", "1_2 Building 89 1_1"});
  OpenAgain();
  EXPECT_EQ(Pad("1_1")->UnlockPrice, 89);
  StandOn(0);
  Wait(3);
  EXPECT_EQ(Player().CurrentMoney(), 985 - 89);
}

TEST_F(UnlockPlotTest, WhatCostsNothingCanBeHadWithAnEmptyPurse) {
  for (const char* feature : {"", "EnableUnlockNewPlotWithEnoughMoney"}) {
    SwitchOn(feature);
    WriteGraph({"1_1 Building 0 -"});
    Open();
    StandOn(0);
    Wait(1);
    EXPECT_EQ(Things(), "1_1") << feature;
    framework::SaveDataHelper::DeleteSaveFile();
    End();
  }
}

TEST_F(UnlockPlotTest, MoneyCountsThatComesWhileThePlayerStandsThere) {
  struct Case {
    const char* feature;
    const char* kind;
    int leftAfterHalf;  // of the price
  };
  for (const Case& pad :
       {Case{"EnableCameraPan", "Building", 45}, Case{"EnableUnlockNewPlotWithEnoughMoney", "Building", 95},
        Case{"EnableStoreUnlockPlot", "Store", 95}}) {
    SCOPED_TRACE(pad.feature);
    SwitchOn(pad.feature);
    WriteTable("StoreConfig", "pk_key,store_name,required_node\n0,Market,\n1,Bakery,1_1\n");
    WriteGraph({"1_1 Building 5 -", engine::Format("1_2 {0} 95 1_1", pad.kind)});
    Open();
    Player().AddPlayerProperties("1_1");
    OpenAgain();
    const LockCount menu;
    StandOn(1);
    Wait(2);
    // He has stood there for two seconds without money. Paid step by step, the pad takes these 50
    // and asks for 45; where only the whole price counts, it still asks for 95. The next 50 make
    // 100, of which 5 remain.
    Wallet::OfStore().Gain(50);
    Wait(5);
    ASSERT_TRUE(Pad("1_2"));
    EXPECT_EQ(Pad("1_2")->UnlockPrice, pad.leftAfterHalf);
    Wallet::OfStore().Gain(50);
    Wait(5);
    EXPECT_EQ(Pads(), "");
    EXPECT_EQ(Player().CurrentMoney(), 5);
    EXPECT_EQ(menu.count, 0);
    framework::SaveDataHelper::DeleteSaveFile();
    End();
  }
}

TEST_F(UnlockPlotTest, VideosThatNobodyHasAreAskedForNowAndThen) {
  WriteGraph({"1_1 Building 5 - 1"});
  WriteTable("AdConfigs", "pk_key,value\nRvUnlockCountDownSecond,0\n");
  Open();
  StandOn(0);
  Wait(1);
  EXPECT_EQ(Pads(), "1_1");
  // The ticket comes while he already stands there. One second later the node isn't bought yet,
  // two more are enough: the pad notices the ticket without a new visit, but lets some time pass.
  Player().ChangeRvTicketAmount(1);
  Wait(1);
  EXPECT_EQ(Things(), "");
  Wait(2);
  EXPECT_EQ(Things(), "1_1");
}

TEST_F(UnlockPlotTest, WhoClosesAVideoHasTimeToLeaveBeforeTheNextOne) {
  WriteGraph({"1_1 Building 5 - 1"});
  WriteTable("AdConfigs", "pk_key,value\nRvUnlockCountDownSecond,0\n");
  Open();
  engine::SceneObject::Create("Advertisements").Add<AdmobAdNetworkMediation>();
  AdNetworkMediationInitializer::Instance().Init();
  platform::AdScript& script = platform::AdScript::Current();
  // Runs the game in steps of 0.1 until the count of films is reached, and returns how long that
  // took. It gives up at 60 seconds, which breaks the upper bounds below.
  const auto secondsUntilFilm = [](const char* count) {
    double seconds = 0;
    for (; seconds < 60 && engine::Facts::Get("films") != count; seconds += 0.1) Wait(0.1);
    return seconds;
  };
  script.show = "fail";
  StandOn(0);
  Wait(10);
  EXPECT_EQ(engine::Facts::Get("films"), "0");
  script.show = "unpaid";
  EXPECT_LT(secondsUntilFilm("1"), 10) << "after one that couldn't be shown another one is tried";
  // The time is measured from the start of the first film, so its length is taken off to leave the
  // pause in which he can walk away.
  const double pause = secondsUntilFilm("2") - script.showSeconds;
  EXPECT_GT(pause, 2.5);
  EXPECT_LT(pause, 10) << "he still stands there";
  Wait(script.showSeconds + 1);
  StepOff();
  Wait(20);
  EXPECT_EQ(engine::Facts::Get("films"), "2");
  script.show = "well";
  StandOn(0);
  Wait(20);
  EXPECT_EQ(Things(), "1_1");
}

TEST_F(UnlockPlotTest, VideosAreCountedAndTicketsStandForThem) {
  WriteGraph({"1_1 Building 5 - 3"});
  Open();
  Player().ChangeRvTicketAmount(2);
  StandOn(0);
  Wait(12);
  OpenAgain();
  EXPECT_EQ(Player().TryGetNodeWatchedRvCount("1_1"), 2);
  Player().ChangeRvTicketAmount(2);
  StandOn(0);
  // One of three videos is still missing, and this visit is just too short for it. Had it cost a
  // ticket for nothing, none would be left at the end.
  Wait(2.9);
  StepOff();
  Wait(1);
  EXPECT_EQ(Things(), "");
  StandOn(0);
  Wait(3.5);
  EXPECT_EQ(Things(), "1_1");
  EXPECT_EQ(Player().CurrentRvTicket(), 1);
  EXPECT_EQ(Player().TryGetNodeWatchedRvCount("1_1"), std::nullopt);
}

TEST_F(UnlockPlotTest, WhoWantsNoVideosPaysForThemWithGems) {
  WriteGraph({"1_1 Building 5 - 2"});
  Open();
  Saved::EnableRvAd.Set(false);
  Player().ChangeGemAmount(5);
  StandOn(0);
  Wait(12);
  // A video costs 3 gems here: 5 pay for one and leave 2, too few for the other. One more makes 3,
  // which the next visit spends.
  EXPECT_EQ(Player().CurrentGem(), 2);
  EXPECT_EQ(Player().TryGetNodeWatchedRvCount("1_1"), 1);
  Player().ChangeGemAmount(1);
  StepOff();
  Wait(0.1);
  StandOn(0);
  Wait(3.5);
  EXPECT_EQ(Player().CurrentGem(), 0);
  EXPECT_EQ(Things(), "1_1");
}

TEST_F(UnlockPlotTest, AsManyGemsAreTakenAsStandOnThePadWhateverComesMeanwhile) {
  WriteGraph({"1_1 Building 5 - 2"});
  Open();
  Saved::EnableRvAd.Set(false);
  Player().ChangeGemAmount(20);
  OpenAgain();
  // The new cost of 15 arrives when the pad already stands there with a cost of 3, so 17 of the 20
  // must remain, not 5.
  Apply({{"RvBoosterConfig", "pk_key,value\nBoostCost,15\n"}});
  StandOn(0);
  Wait(3.5);
  EXPECT_EQ(Player().CurrentGem(), 17);
}

TEST_F(UnlockPlotTest, WhoLeavesTheStoreWhilePayingFindsEverythingAsHeLeftIt) {
  WriteGraph({"1_1 Building 95 -"});
  Open();
  Player().ChangeMoneyAmount(95);
  const LockCount menu;
  StandOn(0);
  Wait(1);
  // He leaves without stepping off, after four steps of 9 at about 0.5, 0.65, 0.8 and 0.95
  // seconds. That leaves 59 to pay.
  EventCenter::PostEvent<OnEnterOverWorldEvent>();
  Wait(1);
  EXPECT_EQ(Pads(), "");
  EXPECT_EQ(menu.count, 0);
  EXPECT_EQ(engine::SceneObject::FindByName("Bill"), nullptr) << "left in the air";
  OpenAgain();
  // The sum has to include what lies on the pad: 59 in the purse and 36 paid.
  EXPECT_EQ(CountMoney(), 95);
  EXPECT_EQ(Pad("1_1")->UnlockPrice, 95 - 4 * 9);
}

// Builds a small goal panel and returns its component. The object Panel carries an Animator and a
// Label, so `panel`, `animator` and `nameText` can all refer to it.
const NextGoalUI& MakeGoal() {
  return *engine::Blueprint::Parse(R"(
object Interface
  Canvas
  NextGoalUI panel=Panel animator=Panel nameText=Panel itemPicture=Panel/Item
    priceIcon: Panel/Icon
    priceText: Panel/Price
    savedBar: Panel/Saved
  object Panel
    Animator
    Label
    object Item
      ResourceSign
    object Icon
      Image
    object Price
      Label
    object Saved
      Bar
)",
                                   "goal")
              ->Copy()
              .Find<NextGoalUI>();
}

TEST_F(UnlockPlotTest, TheNextGoalStaysInSightUntilItIsBought) {
  WriteGraph({"1_1 Building 95 -", "1_2 Building 1300 1_1"});
  Open();
  const NextGoalUI& goal = MakeGoal();
  Player().ChangeMoneyAmount(95);
  StandOn(0);
  Wait(1);
  EXPECT_TRUE(goal.panel->IsActive());
  EXPECT_EQ(goal.priceText->Text, std::to_string(Pad("1_1")->UnlockPrice));
  Wait(3);
  EXPECT_EQ(goal.priceText->Text, "1,300");
}

// The next store can wait while this one is built anew, and is the goal again once nothing else is left.
TEST_F(UnlockPlotTest, WhoeverBuildsAStoreAnewIsToldWhatComesNextHere) {
  WriteGraph({"1_1 Building 5 -", "1_2 Store 700 1_1", "1_3 Building 5 1_4", "1_4 Building 5 1_1"});
  WriteTable("EnableFeature", "pk_key,value\nEnableStoreUnlockPlot,2\nEnableRemodelSystem,2\n");
  WriteTable("StoreConfig", "pk_key,store_name,required_node\n0,Market,\n1,Bakery,1_1\n");
  Open();
  const NextGoalUI& goal = MakeGoal();
  Player().ChangeMoneyAmount(15);
  // These are 1_1 and 1_4, which cost 10 of the 15. The other 5 are for 1_3, while the 700 for the
  // store can't be paid at all.
  for (const int node : {0, 3}) {
    StandOn(node);
    Wait(3);
  }
  ASSERT_EQ(Pads(), "1_2 1_3");
  const auto isStoreTheGoal = [&] {
    Wait(0.5);
    return goal.priceText->Text == std::to_string(Pad("1_2")->UnlockPrice);
  };
  EXPECT_TRUE(isStoreTheGoal());
  Saved::StoreLevel.Change([](auto& levels) { levels[MapName::Map1_FarmersMarket] = 1; });
  RemodelSystemManager::Instance().UpdateStatus();
  EXPECT_FALSE(isStoreTheGoal());
  StandOn(2);
  Wait(3);
  EXPECT_TRUE(isStoreTheGoal());
}

// The parameter names a feature to switch on, or is empty for none. The first six nodes cost 6,917
// of the 12,000 that the tests give him, and the 5,083 left can't pay the 9,000 for 1_7, so there
// is something unpaid up to the end.
class RestlessPlayer : public UnlockPlotTest, public testing::WithParamInterface<const char*> {
 protected:
  RestlessPlayer() {
    if (*GetParam()) SwitchOn(GetParam());
    WriteGraph({"1_1 Building 95 -", "1_2 Building 333 1_1", "1_3 Building 240 1_1",
                "1_4 MartExpansion 999 1_2,1_3", "1_5 Building 1250 1_4", "1_6 Building 4000 1_4",
                "1_7 Building 9000 1_6"});
  }
};

TEST_P(RestlessPlayer, NeverGainsOrLosesMoney) {
  Open();
  constexpr int kMoney = 12'000;
  Player().ChangeMoneyAmount(kMoney);
  const LockCount menu;
  engine::Random chance(7);
  for (int steps = 0; steps < 1000; ++steps) {
    StandOn(chance.Range(0, 7));
    // The upper bound is drawn first, which makes short visits more frequent than long ones.
    // Frames are run singly so that the sum is checked while bills are in the air, too.
    for (int frames = chance.Range(1, chance.Range(2, 200)); frames > 0; --frames) {
      engine::Frame::Run(1.0 / 60);
      ASSERT_EQ(CountMoney(), kMoney) << "in step " << steps;
    }
    if (chance.Range(0, 3) == 0) continue;  // straight to the next pad
    StepOff();
    Wait(chance.Range(0.05f, 0.7f));
    // He may have been gone for as little as 0.05 seconds, and the menu must be free by then.
    ASSERT_EQ(menu.count, 0) << "in step " << steps;
  }
  StepOff();
  Wait(5);
  EXPECT_EQ(menu.count, 0);
  EXPECT_EQ(engine::SceneObject::FindByName("Bill"), nullptr) << "left in the air";
  EXPECT_EQ(CountMoney(), kMoney);
  EXPECT_GE(Player().PlayerPropertiesSaveData().size(), 5);
  EXPECT_EQ(Saved::UserLevel(), static_cast<int>(Player().PlayerPropertiesSaveData().size()));
  for (const UnlockPlot* pad : UnlockPlot::UnlockPlots()) {
    // A price paid in part has its rest saved under the key; without an entry the pad must ask for
    // the full price.
    const int* rest = Player().RemainAmountOnNodes().Find(pad->Key);
    EXPECT_EQ(pad->UnlockPrice, rest ? *rest : pad->MapConfigData->Price());
  }
}

TEST_P(RestlessPlayer, KeepsWhatHePaidWhenTheGameIsKilled) {
  Open();
  constexpr int kMoney = 12'000;
  Player().ChangeMoneyAmount(kMoney);
  Wait(2);
  engine::Random chance(3);
  for (int run = 0; run < 60; ++run) {
    StandOn(chance.Range(0, 7));
    // No StepOff() comes before the restart. Paying 95 lasts from about 0.5 to 2 seconds after he
    // arrives, so visits of 0.1 to 4 seconds can end before, during or after it.
    Wait(chance.Range(0.1f, 4.0f));
    OpenAgain();
    ASSERT_EQ(CountMoney(), kMoney) << "after run " << run;
    ASSERT_EQ(Saved::UserLevel(), static_cast<int>(Player().PlayerPropertiesSaveData().size()));
  }
  EXPECT_GE(Player().PlayerPropertiesSaveData().size(), 3);
}

INSTANTIATE_TEST_SUITE_P(Paying, RestlessPlayer, testing::Values("", "EnableUnlockNewPlotWithEnoughMoney"));

CameraPanManager& AddRides() {
  engine::Blueprint::Parse(
      "object Pans\n  CameraPanManager panCamera=View speedUpButton=Pass\n"
      "  object View off\n    VirtualCamera\n  object Pass off\n    Button\n",
      "pans")
      ->Copy();
  return *CameraPanManager::Instance();
}

TEST_F(UnlockPlotTest, TheViewRidesToWhatRisesOutOfSightOnly) {
  SwitchOn("EnableCameraPan");
  Open();
  const CameraPanManager& rides = AddRides();
  engine::SceneObject& eye = engine::SceneObject::Create("Eye");
  eye.SetPosition({5, 0, -50});
  eye.Add<engine::Camera>();
  // What 1_2 unlocks is put 900 away to the side of the camera, so only the second purchase may
  // take the view along.
  engine::SceneObject& far = engine::SceneObject::Create("Far");
  far.SetPosition({900, 0, 0});
  UnlockNode::TryGetUnlockNode("1_2")->unlockObjectTransform = &far;
  Player().ChangeMoneyAmount(10);
  for (int node = 0; node < 2; ++node) {
    StandOn(node);
    bool isTakenThere = false;
    // Looks every 0.1 seconds, because a ride may have begun and ended before the three seconds
    // are over.
    for (int i = 0; i < 30; ++i, Wait(0.1)) isTakenThere |= rides.HoldsPlayer() && rides.IsAbout(far);
    EXPECT_EQ(isTakenThere, node == 1);
  }
  EXPECT_EQ(Pads(), "1_3");
}

TEST_F(UnlockPlotTest, ANewStoreIsShownAMinuteAfterAnotherRide) {
  WriteGraph({"1_1 Building 5 -", "1_2 Store 500 1_1"});
  WriteTable("EnableFeature", "pk_key,value\nEnableStoreUnlockPlot,2\nEnableCameraPan,2\n");
  WriteTable("StoreConfig", "pk_key,store_name,required_node\n0,Market,\n1,Bakery,1_1\n");
  Open();
  const CameraPanManager& rides = AddRides();
  Player().ChangeMoneyAmount(5);
  StandOn(0);  // and without a camera he doesn't see what rises there
  Wait(5);
  ASSERT_EQ(Pads(), "1_2");
  // Up to second 58 no ride may hold him, and by second 63 the view must be at the store's pad.
  // His money is spent, so no further purchase can cause a ride.
  for (int second = 5; second < 59; ++second, Wait(1)) ASSERT_FALSE(rides.HoldsPlayer()) << second;
  Wait(4);
  EXPECT_TRUE(rides.IsAbout(Pad("1_2")->Owner()));
}

}  // namespace
}  // namespace game
