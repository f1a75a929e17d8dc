#include "game/store/goods/IStationWorker.h"
#include "game/store/stations/ResourceProcessor.h"
#include "game/store/stations/Shelf.h"
#include "game/store/stations/StationTest.h"
#include "game/store/stations/TrashBin.h"

namespace game {
namespace {

class Worker : public engine::Object, public IStationWorker {
 public:
  bool IsFillingFoodProcessor() const override { return false; }
  void HandleProcessor(ResourceProcessor& station) override {
    ++turns;
    if (leavesAtOnce) station.RemoveWorker(this);
  }

  int turns = 0;
  bool leavesAtOnce = false;
};

using ResourceProcessorTest = StationTest;

TEST_F(ResourceProcessorTest, WorkersAreServedInTurnAndWaitSomeSecondsForRoom) {
  auto& shelf = Add<Shelf>("object Shelf\n  Shelf ProduceItemId=14\n    _producedObjectParent: S1\n", 1);
  shelf.Init();
  shelf.FillFullProducedItem();
  Worker first, second, third;
  first.leavesAtOnce = true;
  shelf.AddWorker(&first);
  shelf.AddWorker(&second);
  shelf.AddWorker(&third);
  Wait(4.9);
  EXPECT_EQ(first.turns, 0);
  Wait(0.5);
  EXPECT_EQ(first.turns, 1);
  Wait(2);
  EXPECT_EQ(Take(shelf, 1), "egg");
  EXPECT_EQ(second.turns, 1);  // though the first one left inside his turn
  shelf.RemoveWorker(&third);
  shelf.RemoveWorker();
  Wait(1);
  EXPECT_EQ(third.turns, 0);
}

TEST_F(ResourceProcessorTest, TheNearestTrashBinIsFoundUnlessItIsSwitchedOff) {
  std::vector<TrashBin*> bins;
  for (const float x : {5.0f, 3.0f, -3.0f}) {
    bins.push_back(&Add<TrashBin>("object Bin\n  TrashBin\n"));
    bins.back()->Owner().SetPosition({x, 0, 0});
  }
  RunFrames();
  const auto nearest = [] { return ProcessorsManager::Instance()->GetClosestTrashBin({0, 0, 0}); };
  EXPECT_EQ(nearest(), bins[1]);
  bins[1]->Owner().SetActive(false);
  EXPECT_EQ(nearest(), bins[2]);
}

}  // namespace
}  // namespace game
