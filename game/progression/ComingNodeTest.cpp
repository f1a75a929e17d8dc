#include "game/progression/ComingNode.h"
#include "game/progression/StoreTest.h"
#include "game/store/stations/ResourceSign.h"

namespace game {
namespace {

using ComingNodeTest = StoreTest;

TEST_F(ComingNodeTest, ShowsTheGoodThatWillComeUntilItCanBeBought) {
  WriteGraph({"1_1 Building 95 -", "1_2 Building 100 1_1"});
  Open();
  UnlockNode::TryGetUnlockNode("1_2")->produceItemId = 1000;
  const engine::Ref coming =
      &engine::Blueprint::Parse("object Coming\n  ComingNode Key=1_2\n  object Good\n    ResourceSign\n",
                                "coming")
           ->Copy();
  Wait(2);
  ASSERT_TRUE(coming);
  EXPECT_EQ(coming->FindBelow<ResourceSign>()->itemId, 1000);
  Player().ChangeMoneyAmount(95);
  StandOn(0);
  Wait(6);
  EXPECT_EQ(Pads(), "1_2");
  EXPECT_FALSE(coming);
}

}  // namespace
}  // namespace game
