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

TEST_F(OffersTest, HaveANumberOfTheirOwn) {
  EXPECT_THROW(Offer(OfferMoment::Return, 0, sample.isDue, &Show), std::logic_error);
}

// Each purchase leaves the player some time to see what he has bought, and who buys a lot would wait for minutes.
TEST_F(OffersTest, WaitOnceForManyPurchases) {
  Apply({});
  const Offers& offers = engine::SceneObject::Create("Offers").Add<Offers>();
  isPaying = true;
  for (int i = 0; i < 30; ++i) Offers::Begin(OfferMoment::Purchase);
  bool hasCome = false;
  Offers::WaitUntilUnlockPopupSequence({&offers, [&hasCome] { hasCome = true; }});
  isPaying = false;
  const double start = engine::Time::Now();
  while (!hasCome && engine::Time::Now() < start + 60) RunFrames(1);
  EXPECT_LT(engine::Time::Now() - start, 5);
}

}  // namespace
}  // namespace game
