#include <cmath>

#include "engine/scene/Blueprint.h"
#include "engine/ui/Input.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/Occupation.h"
#include "game/stage/Offers.h"
#include "game/tables/ConfigTest.h"

namespace game {
namespace {

bool isPaying = false;
const Occupation paying{[] { return isPaying; }};
bool isWorking = false;
const Occupation working{[] { return isWorking; }, Occupation::Minds::Boxes};

bool isWanted = true;
int shownNum = 0;
engine::FrameTask Show() {
  ++shownNum;
  co_return;
}
const Offer sample{OfferMoment::Return, 0, [] { return isWanted; }, &Show};

// New features: some with a box that holds the player for a moment, some that are only a button more.
int boxesLeft = 0;
engine::FrameTask ShowBox() {
  --boxesLeft;
  GameJoystick::OnShowPopUpLockMovement(true);
  co_await engine::Seconds(1);
  GameJoystick::OnShowPopUpLockMovement(false);
}
int buttonsInsteadNum = 0;
engine::FrameTask AddButtonInstead() {
  --boxesLeft;
  ++buttonsInsteadNum;
  co_return;
}
const Offer box{OfferMoment::Purchase, 998, [] { return boxesLeft > 0; }, &ShowBox, &AddButtonInstead};
int buttonsLeft = 0;
engine::FrameTask ShowButton() {
  --buttonsLeft;
  co_return;
}
const Offer button{OfferMoment::Purchase, 999, [] { return buttonsLeft > 0; }, &ShowButton, Manner::AtOnce};

// What waits for somebody who comes, one after the other.
int greetingsLeft = 0;
engine::FrameTask Greet() {
  --greetingsLeft;
  co_await engine::Seconds(1);
}
const Offer greeting{OfferMoment::Arrival, 998, [] { return greetingsLeft == 2; }, &Greet};
const Offer nextGreeting{OfferMoment::Arrival, 999, [] { return greetingsLeft == 1; }, &Greet};

// What he can't begin without, and has to put away.
bool isMoneyDue = false;
engine::FrameTask GiveMoney() {
  isMoneyDue = false;
  GameJoystick::OnShowPopUpLockMovement(true);
  co_await engine::Seconds(1);
  GameJoystick::OnShowPopUpLockMovement(false);
}
const Offer money{OfferMoment::Arrival, 997, [] { return isMoneyDue; }, &GiveMoney, Manner::AtOnce};

bool isPrepared = true;
engine::FrameTask Prepare() {
  isPrepared = true;
  co_return;
}
const Offer preparation{OfferMoment::Hidden, 999, [] { return !isPrepared; }, &Prepare};

class OffersTest : public ConfigTest {
 protected:
  // With a stick.
  void Open() {
    Apply({});
    isPaying = false;
    engine::SceneObject::Create("Offers").Add<Offers>();
    engine::Blueprint::Parse(
        "object Canvas\n  Canvas\n  object Joystick from ui/joystick\n"
        "    GameJoystick joyStickBorderRt=Ring joyStickCircleRt=Ring/Knob\n",
        "test")
        ->Copy();
    RunFrames(2);
  }
  void Steer(int frames) {
    engine::Input::Press({500, 600});
    engine::Input::MoveTo({500, 800});
    RunFrames(frames);
    engine::Input::Release();
  }
  template <class Condition>
  double SecondsUntil(Condition condition) {
    constexpr double kPatience = 200;
    const double start = engine::Time::Now();
    while (!condition() && engine::Time::Now() < start + kPatience) RunFrames(1);
    return engine::Time::Now() - start;
  }
};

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

TEST_F(OffersTest, StayAwayFromWhomeverOnlySetsHisThumbDownAnew) {
  Open();
  buttonsLeft = 1;
  Offers::Begin(OfferMoment::Purchase);
  for (int i = 0; i < 30; ++i) {
    Steer(1);
    RunFrames(3);
  }
  EXPECT_EQ(buttonsLeft, 1);
  EXPECT_LT(SecondsUntil([] { return buttonsLeft == 0; }), 2);
}

TEST_F(OffersTest, GreetBeforeThePlayerHasBegunOrNotBeforeHeComesAgain) {
  Open();
  engine::Input::HoldStick({1, 0});
  greetingsLeft = 1;
  Offers::Begin(OfferMoment::Arrival);
  EXPECT_LT(SecondsUntil([] { return greetingsLeft == 0; }), 8);  // the backend's clock is waited for, too

  greetingsLeft = 1;
  Offers::LeaveInPeace();  // he has seen a film on his way
  Offers::Begin(OfferMoment::Arrival);
  EXPECT_GT(SecondsUntil([] { return greetingsLeft == 0; }), 150);
  engine::Input::HoldStick({});
  EXPECT_GT(SecondsUntil([] { return !Offers::IsShowing(OfferMoment::Arrival); }), 0);
  EXPECT_EQ(greetingsLeft, 1);
  Offers::Begin(OfferMoment::Arrival);
  EXPECT_LT(SecondsUntil([] { return greetingsLeft == 0; }), 8);
}

// He may be so for a whole day, and still has all that is new.
TEST_F(OffersTest, BringNoBoxToWhoeverIsAtWorkButTheButton) {
  Open();
  isWorking = true;
  boxesLeft = 1;
  buttonsInsteadNum = 0;
  Steer(1);
  Offers::Begin(OfferMoment::Purchase);
  const auto isOverWhilePlaying = [&](const int& left) {
    if (std::fmod(engine::Time::Now(), 10) < 1) Steer(1);
    return left == 0;
  };
  const double wait = SecondsUntil([&] { return isOverWhilePlaying(boxesLeft); });
  EXPECT_EQ(buttonsInsteadNum, 1);
  EXPECT_GT(wait, 60);
  EXPECT_LT(wait, 130);

  greetingsLeft = 1;
  Offers::Begin(OfferMoment::Arrival);  // with his hands full, but he has only just come
  EXPECT_LT(SecondsUntil([] { return greetingsLeft == 0; }), 20);

  greetingsLeft = 1;
  Offers::LeaveInPeace();  // after a film, which the greeting waits for
  Offers::Begin(OfferMoment::Arrival);
  SecondsUntil([&] { return isOverWhilePlaying(greetingsLeft); });
  EXPECT_EQ(greetingsLeft, 1);

  boxesLeft = 1;
  Steer(1);
  Offers::Begin(OfferMoment::Purchase);
  EXPECT_NEAR(SecondsUntil([] { return boxesLeft == 0; }), 60, 5);  // he has put the game down
  EXPECT_EQ(buttonsInsteadNum, 1);
  isWorking = false;
}

TEST_F(OffersTest, HaveANumberOfTheirOwn) {
  EXPECT_THROW(Offer(OfferMoment::Return, 0, sample.isDue, &Show), std::logic_error);
}

// Each purchase leaves the player some time to see what he has bought, and who buys a lot would wait for
// minutes.
TEST_F(OffersTest, WaitOnceForManyPurchases) {
  Apply({});
  engine::SceneObject::Create("Offers").Add<Offers>();
  isPaying = true;
  for (int i = 0; i < 30; ++i) Offers::Begin(OfferMoment::Purchase);
  isPaying = false;
  EXPECT_LT(SecondsUntil([] { return !Offers::IsShowing(OfferMoment::Purchase); }), 10);
}

TEST_F(OffersTest, LeaveThePlayerAMinuteOfPeaceAndBringOneThingAPurchase) {
  Apply({});
  engine::SceneObject::Create("Offers").Add<Offers>();
  boxesLeft = 2;
  buttonsLeft = 1;
  Offers::Begin(OfferMoment::Purchase);
  EXPECT_LT(SecondsUntil([] { return boxesLeft == 1; }), 5);
  RunFrames(50);
  EXPECT_EQ(buttonsLeft, 1);
  isPrepared = false;
  Offers::Begin(OfferMoment::Hidden);
  EXPECT_LT(SecondsUntil([] { return isPrepared; }), 1);  // nobody stands before a loading screen for it
  Offers::Begin(OfferMoment::Purchase);
  EXPECT_GT(SecondsUntil([] { return boxesLeft == 0; }), 50);
  Offers::Begin(OfferMoment::Purchase);
  EXPECT_LT(SecondsUntil([] { return buttonsLeft == 0; }), 10);  // which is in nobody's way
}

TEST_F(OffersTest, GreetWhoeverComesInOneGo) {
  Apply({});
  engine::SceneObject::Create("Offers").Add<Offers>();
  greetingsLeft = 2;
  Offers::LeaveInPeace();  // he has just seen a film in the store before
  Offers::Begin(OfferMoment::Arrival);
  EXPECT_GT(SecondsUntil([] { return greetingsLeft == 1; }), 50);
  EXPECT_LT(SecondsUntil([] { return greetingsLeft == 0; }), 5);
}

TEST_F(OffersTest, GreetAtOnceWhoeverHasJustPutSomethingAway) {
  Apply({});
  engine::SceneObject::Create("Offers").Add<Offers>();
  greetingsLeft = 1;
  isMoneyDue = true;
  Offers::Begin(OfferMoment::Arrival);
  EXPECT_LT(SecondsUntil([] { return greetingsLeft == 0; }), 20);  // the backend's clock is waited for, too
}

TEST_F(OffersTest, ComeEvenWhereNobodyIsEverLeftInPeace) {
  Apply({});
  engine::SceneObject::Create("Offers").Add<Offers>();
  boxesLeft = 1;
  Offers::LeaveInPeace();
  Offers::Begin(OfferMoment::Purchase);
  const double wait = SecondsUntil([] {
    if (std::fmod(engine::Time::Now(), 30) < 1) Offers::LeaveInPeace();  // a film
    return boxesLeft == 0;
  });
  EXPECT_GT(wait, 60);
  EXPECT_LT(wait, 130);
}

}  // namespace
}  // namespace game
