#include "game/stage/Occupation.h"
#include "game/stage/Offers.h"
#include "game/tables/ConfigTest.h"

namespace game {
namespace {

bool isPaying = false;
const Occupation paying{[] { return isPaying; }};

bool isWanted = true;
int shownNum = 0;
engine::FrameTask Show() {
  ++shownNum;
  co_return;
}
const Offer sample{OfferMoment::Return, 0, [] { return isWanted; }, &Show};

class OffersTest : public ConfigTest {};

TEST_F(OffersTest, WaitUntilThePlayerIsFreeAndStillCome) {
  Apply({});
  engine::SceneObject::Create("Offers").Add<Offers>();
  for (const bool isStillWanted : {true, false}) {
    shownNum = 0;
    isPaying = isWanted = true;
    Offers::Begin(OfferMoment::Return);
    RunFrames(50);
    EXPECT_EQ(shownNum, 0);
    isPaying = false;
    isWanted = isStillWanted;  // he may have found it himself meanwhile
    RunFrames(5);
    EXPECT_EQ(shownNum, isStillWanted);
  }
}

}  // namespace
}  // namespace game
