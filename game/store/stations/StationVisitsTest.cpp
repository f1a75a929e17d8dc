#include "engine/walk/Body.h"
#include "game/store/stations/ItemBox.h"
#include "game/store/stations/Shelf.h"
#include "game/store/stations/StationTest.h"

namespace game {
namespace {

class StationVisitsTest : public StationTest {
 protected:
  StationVisitsTest() {
    hands.Owner().Add<engine::Body>();
    MainPlayerController::Instance()->resourceProcesserHandler = &hands;
    Add<ItemBox>("object Barrel\n  Area Width=4 Depth=4\n  ItemBox ProduceItemId=12\n").Init();
  }
  // Its field begins at 2.2, and it has room for four.
  static Shelf& AddShelf(int itemId, const std::string& place = "4.2 0") {
    auto& shelf =
        Add<Shelf>("object Shelf at " + place + "\n  Area Width=4 Depth=4\n  Shelf Key=1_1 ProduceItemId=" +
                       std::to_string(itemId) + "\n    _producedObjectParent: S1; S2; S3; S4\n",
                   4);
    shelf.Init();
    return shelf;
  }
  int FlourAfterAStayAt(float x) {
    hands.Owner().SetPosition({x, 0, 0});
    Wait(2);
    return hands.GetItemNumById(kFlour);
  }

  ResourceProcesserHandler& hands = AddPlayer();
};

TEST_F(StationVisitsTest, WhoeverStandsBesideAFieldIsGivenOnlyWhatTheStationNextToItNeeds) {
  auto& shelf = AddShelf(kFlour);
  EXPECT_EQ(FlourAfterAStayAt(2.3f), 0);
  EXPECT_EQ(shelf.PredictProducedNum(), 4);
  EXPECT_EQ(FlourAfterAStayAt(1.9f), 3) << "now he stands before the barrel";
}

TEST_F(StationVisitsTest, NobodysHandsAreFilledWithWhatTheStoreCantUseYet) {
  EXPECT_EQ(FlourAfterAStayAt(0), 0);
  AddShelf(kFlour, "40 0");
  EXPECT_EQ(FlourAfterAStayAt(0), 3);
}

TEST_F(StationVisitsTest, WhoeverStandsAtOneFieldIsGivenNothingElseOverItsEdge) {
  AddShelf(kFlour, "40 0");
  AddShelf(kCorn);
  EXPECT_EQ(FlourAfterAStayAt(4), 0);
  EXPECT_EQ(FlourAfterAStayAt(2.3f), 0);
  EXPECT_EQ(FlourAfterAStayAt(2.1f), 3) << "he stands at neither of them";
}

TEST_F(StationVisitsTest, WhoeverWasLedThereIsGivenItOverTheEdgeToo) {
  AddShelf(kFlour, "40 0");
  AddShelf(kCorn);
  hands.Owner().SetPosition({2.3f, 0, 0});
  MainPlayerController::Instance()->HintAt(*engine::SceneObject::FindByName("Barrel"));
  Wait(2);
  EXPECT_EQ(hands.GetItemNumById(kFlour), 3);
}

}  // namespace
}  // namespace game
