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

bool isWanted = true;
int shownNum = 0;
engine::FrameTask Show() {
  ++shownNum;
  co_return;
}
const Offer sample{OfferMoment::Return, 0, [] { return isWanted; }, &Show};

// New features: a button more for each.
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

float secondsToClock = 0;
engine::FrameTask AwaitClock() {
  co_await engine::Seconds(std::exchange(secondsToClock, 0));
}
const Offer clockOnItsWay{OfferMoment::Arrival, 994, [] { return secondsToClock > 0; }, &AwaitClock,
                          Manner::AtOnce};

int noveltiesLeft = 0;
std::string told;
engine::FrameTask TellNovelty() {
  --noveltiesLeft;
  told += "first ";
  co_return;
}
engine::FrameTask TellNextNovelty() {
  --noveltiesLeft;
  told += "next ";
  co_return;
}
bool IsAnyNoveltyLeft() {
  return noveltiesLeft > 0;
}
const Offer novelty{OfferMoment::Arrival, 995, &IsAnyNoveltyLeft, &TellNovelty, Manner::Novelty};
const Offer nextNovelty{OfferMoment::Arrival, 996, &IsAnyNoveltyLeft, &TellNextNovelty, Manner::Novelty};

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

TEST_F(OffersTest, GreetWhoeverComesAtOnceOrNotBeforeHeComesAgain) {
  Open();
  engine::Input::HoldStick({1, 0});
  greetingsLeft = 1;
  Offers::Begin(OfferMoment::Arrival);
  EXPECT_LT(SecondsUntil([] { return greetingsLeft == 0; }), 6);  // the backend's clock is waited for, too
  engine::Input::HoldStick({});

  greetingsLeft = 1;
  Offers::LeaveInPeace();  // he has seen a film on his way
  Offers::Begin(OfferMoment::Arrival);
  EXPECT_GT(SecondsUntil([] { return greetingsLeft == 0; }), 150);  // also while he only stands there
  Offers::Begin(OfferMoment::Arrival);
  EXPECT_LT(SecondsUntil([] { return greetingsLeft == 0; }), 6);
}

TEST_F(OffersTest, GreetNobodyWhoHasBegunMeanwhile) {
  Open();
  for (const float seconds : {0.0f, 8.0f}) {
    greetingsLeft = 1;
    secondsToClock = seconds;
    isPaying = true;
    Offers::Begin(OfferMoment::Arrival);
    SecondsUntil([start = engine::Time::Now()] { return engine::Time::Now() > start + 20; });
    isPaying = false;  // until now he couldn't play
    SecondsUntil([] { return !Offers::IsShowing(OfferMoment::Arrival); });
    EXPECT_EQ(greetingsLeft, seconds > 0 ? 1 : 0) << seconds;
  }
}

TEST_F(OffersTest, TellOneNewThingInTurnEachTimeThatSomebodyComes) {
  Open();
  noveltiesLeft = 3;
  for (const char* story : {"first ", "first next ", "first next first "}) {
    Offers::Begin(OfferMoment::Arrival);
    SecondsUntil([] { return !Offers::IsShowing(OfferMoment::Arrival); });
    EXPECT_EQ(told, story);
  }
}

TEST_F(OffersTest, HaveANumberOfTheirOwn) {
  EXPECT_THROW(Offer(OfferMoment::Return, 0, sample.isDue, &Show), std::logic_error);
}

TEST_F(OffersTest, OpenNoBoxOnWhoeverHasBoughtSomething) {
  EXPECT_THROW(Offer(OfferMoment::Purchase, 997, sample.isDue, &Show), std::logic_error);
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

TEST_F(OffersTest, BringOneButtonAPurchase) {
  Apply({});
  engine::SceneObject::Create("Offers").Add<Offers>();
  buttonsLeft = 2;
  Offers::Begin(OfferMoment::Purchase);
  EXPECT_LT(SecondsUntil([] { return buttonsLeft == 1; }), 5);
  RunFrames(50);
  EXPECT_EQ(buttonsLeft, 1);
  isPrepared = false;
  Offers::Begin(OfferMoment::Hidden);
  EXPECT_LT(SecondsUntil([] { return isPrepared; }), 1);  // nobody stands before a loading screen for it
  Offers::Begin(OfferMoment::Purchase);
  EXPECT_LT(SecondsUntil([] { return buttonsLeft == 0; }), 5);
}

TEST_F(OffersTest, GreetAtOnceWhoeverHasJustPutSomethingAway) {
  Apply({});
  engine::SceneObject::Create("Offers").Add<Offers>();
  greetingsLeft = 1;
  isMoneyDue = true;
  Offers::Begin(OfferMoment::Arrival);
  EXPECT_LT(SecondsUntil([] { return greetingsLeft == 0; }), 20);
}

}  // namespace
}  // namespace game
