#include "engine/walk/Area.h"
#include "engine/walk/Body.h"
#include "game/stage/Occupation.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/stations/Shelf.h"
#include "game/store/stations/StationTest.h"
#include "game/store/stations/TrashBin.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

// Somebody with a thing in his hands, who walks to and fro over the place of a bin.
class TrashBinTest : public StationTest {
 protected:
  TrashBinTest() {
    MainPlayerController::Instance()->resourceProcesserHandler = &hands;
    hands.Owner().Add<engine::Body>();
    GoTo(0);
    hands._inHandItemsController->SetItemInHand(Carried("thing"), kCorn);
  }
  static void AddBin() {
    Add<TrashBin>("object Bin\n  Area Radius=1.7\n  TrashBin\n    _producedObjectParent: S1\n", 1);
  }
  void GoTo(float x) {
    hands.Owner().SetPosition({x, 0, 0});
    RunFrames();
  }
  int StandAt(float x) {
    GoTo(x);
    Wait(1);
    return hands.GetItemNum();
  }

  ResourceProcesserHandler& hands = AddPlayer();
};

TEST_F(TrashBinTest, LeavesWhoeverHasJustBoughtItWhatHeCarries) {
  AddBin();
  EXPECT_EQ(StandAt(0), 1);
  EXPECT_EQ(StandAt(10), 1);
  EXPECT_EQ(StandAt(0), 0);
}

TEST_F(TrashBinTest, TakesNothingFromWhoeverRunsPast) {
  StandAt(10);
  AddBin();
  for (float x = 10; x > -10; x -= 0.8f) GoTo(x);
  EXPECT_EQ(hands.GetItemNum(), 1);
  EXPECT_EQ(StandAt(0), 0);
}

TEST_F(TrashBinTest, TakesNothingFromWhoeverStandsAtSomethingElseBesideIt) {
  AddBin();
  StandAt(10);
  auto& cash = Add<MoneyStack>("object Cash at 3 0 0\n  Area Radius=2.1\n  MoneyStack\n");
  EXPECT_EQ(StandAt(1.8f), 1);
  GoTo(1.4f);
  Wait(0.5);
  EXPECT_EQ(hands.GetItemNum(), 1) << "he only begins to go, and is nearer to it";
  GoTo(1.8f);
  cash.Owner().DestroyNow();
  EXPECT_EQ(StandAt(1.8f), 0) << "he still stands there";
}

TEST_F(TrashBinTest, WarnsWhoeverCarriesWhatTheStoreNeeds) {
  AddBin();
  Add<Shelf>("object CornShelf\n  Shelf Key=1_1 ProduceItemId=10 _producedObjectParent=S1\n", 1).Init();
  StandAt(10);
  EXPECT_EQ(StandAt(0), 1);
  EXPECT_EQ(StandAt(10), 1);
  StandAt(0);
  Wait(3.5);
  EXPECT_EQ(hands.GetItemNum(), 0);
}

bool isPaying = false;
const Occupation paying{[] { return isPaying; }};

TEST_F(TrashBinTest, TakesNothingFromWhoeverPaysBesideIt) {
  AddBin();
  StandAt(10);
  Wallet::OfStore().Keep(5);
  isPaying = true;
  EXPECT_EQ(StandAt(1), 1);
  Wallet::OfStore().TrySpend(5);
  isPaying = false;
  Wait(1);
  EXPECT_EQ(hands.GetItemNum(), 1) << "he looks at what he has bought";
  Wait(4);
  EXPECT_EQ(hands.GetItemNum(), 0);
}

// He has just bought something elsewhere, and the view may have ridden there.
TEST_F(TrashBinTest, TakesWhatIsBroughtAsSoonAsNothingElseKeepsHim) {
  AddBin();
  StandAt(10);
  isPaying = true;
  EXPECT_EQ(StandAt(0), 1);
  isPaying = false;
  Wait(1);
  EXPECT_EQ(hands.GetItemNum(), 0);
}

}  // namespace
}  // namespace game
