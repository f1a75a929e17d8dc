#include "engine/walk/Area.h"
#include "engine/walk/Body.h"
#include "game/store/stations/StationTest.h"
#include "game/store/stations/TrashBin.h"

namespace game {
namespace {

using TrashBinTest = StationTest;

TEST_F(TrashBinTest, LeavesWhoeverHasJustBoughtItWhatHeCarries) {
  ResourceProcesserHandler& hands = AddPlayer();
  MainPlayerController::Instance()->resourceProcesserHandler = &hands;
  hands.Owner().Add<engine::Body>();
  const auto stand = [&](float x) {
    hands.Owner().SetPosition({x, 0, 0});
    Wait(1);
    return hands.GetItemNum();
  };
  stand(0);
  hands._inHandItemsController->SetItemInHand(Carried("thing"), kCorn);
  Add<TrashBin>("object Bin\n  Area Radius=1.7\n  TrashBin\n    _producedObjectParent: S1\n", 1);
  EXPECT_EQ(stand(0), 1);
  EXPECT_EQ(stand(10), 1);
  EXPECT_EQ(stand(0), 0);
}

}  // namespace
}  // namespace game
