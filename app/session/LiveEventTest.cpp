// A live event from its announcement to its end, by the clock.

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "app/session/EventArrival.h"
#include "app/session/Playthrough.h"
#include "app/session/Session.h"
#include "app/session/StoreArrival.h"
#include "engine/base/Enumeration.h"
#include "engine/base/Log.h"
#include "engine/net/DirectTransport.h"
#include "engine/scene/Facts.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"
#include "engine/ui/Input.h"
#include "game/automation/AutoPlaySetting.h"
#include "game/boosts/RvBoostObject.h"
#include "game/boosts/RvBoostSpawnManager.h"
#include "game/growth/GrowthProperties.h"
#include "game/liveevents/LiveEventAccessManager.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/popups/BasePopup.h"
#include "game/stage/Offers.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/goods/ItemStock.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/Constant.h"
#include "game/wallet/Wallet.h"

namespace app {
namespace {

using game::BasePopup;
using game::LiveEventManager;

constexpr double kMinute = 60;
constexpr double kDay = 86400;

// Runs each test below once for each event named at the end. The name serves twice: as the value
// of the fact "event" while the event is on, and as the scene that the player enters. Every test
// gets a folder that has been emptied and then prepared by ArriveAtStore.
class LiveEvent : public testing::TestWithParam<const char*> {
 protected:
  LiveEvent() {
    std::filesystem::remove_all(folder_);
    ArriveAtStore(folder_, game::MapName::Map2_Bakery);
  }
  ~LiveEvent() override { std::filesystem::remove_all(folder_); }

  // `before` the event begins, in seconds.
  Options PlayFrom(double before) const {
    // A value below zero lies after the start: PlayFrom(180) begins three minutes early,
    // PlayFrom(-47 * kDay) 47 days late.
    return {.isHeadless = true,
            .seed = 1,
            .date = *FindEventStart(GetParam()) - engine::TimeSpan::FromSeconds(before),
            .dataFolder = folder_};
  }

  const std::filesystem::path folder_ =
      std::filesystem::path(testing::TempDir()) / ("live-event-test-" + std::to_string(getpid()));
};

LiveEventManager& Event() {
  return LiveEventManager::Instance();
}

bool IsIn(const std::string& scene) {
  return engine::Facts::Get("scene") == scene && engine::Facts::Get("loading") == "no";
}

// Whatever comes up meanwhile is claimed and closed.
template <class Condition>
bool RunUntil(Session& session, Condition condition, int seconds = 40) {
  // Counts 60 frames to a second, so the usual 40 seconds are at most 2400 frames. The condition
  // is asked before each frame and once more at the end, so asking it must not change anything.
  for (int frame = 0; frame < seconds * 60 && !condition(); ++frame) {
    session.RunFrame();
    // Popups are handled at frames 0, 60, 120 and so on. At 0 and 120 a claim is tried before the
    // closing; at 60 the popup is just closed.
    if (frame % 60 != 0 || !BasePopup::IsAnyPopupOpened()) continue;
    if (frame % 120 == 0) BasePopup::LastOpened()->Call("OnClickClaimButton");
    BasePopup::CloseLastPopup();
  }
  return condition();
}

// Those, too, that only come when another one has gone.
void CloseAllPopups(Session& session) {
  // Four checks in a row, a second of game time apart, must find no popup. One that turns up after
  // three quiet checks sets the count back to 0. The closing itself happens in RunUntil, whose
  // condition here is just that the second has passed.
  for (int quietSeconds = 0; quietSeconds < 4;) {
    quietSeconds = BasePopup::IsAnyPopupOpened() ? 0 : quietSeconds + 1;
    const double start = engine::Time::Now();
    RunUntil(session, [start] { return engine::Time::Now() >= start + 1; });
  }
}

// Puts one new piece of the good straight into the player's arms. The callback hangs it under the
// parent that SetItemInHand returns and only then calls OnAddItem.
void PutInHand(int good) {
  const auto& player = *game::MainPlayerController::Instance();
  game::ItemStock::HandOutNew(
      good, &player.Owner(), 1,
      {player.InHandItems(), [&player, good](const auto& items) {
         for (engine::SceneObject* item : items) {
           item->SetParent(player.InHandItems()->SetItemInHand(*item, good).Parent.Get());
           player.InHandItems()->OnAddItem();
         }
       }});
}

bool CanLieOnFloor(Session& session, game::RvBoosterType type) {
  game::RvBoostSpawnManager::Instance()->DebugSpawnBoost(type);
  session.Run(0.5);
  bool isThere = false;
  engine::World::Visit<game::RvBoostObject>(
      [&](const game::RvBoostObject& boost) { isThere |= boost.type == type; });
  return isThere;
}

TEST_P(LiveEvent, IsAnnouncedBeginsIsEnteredPaysAndLetsThePlayerOutWhenItIsOver) {
  const engine::LogCapture log;
  Session session(PlayFrom(3 * kMinute));
  ASSERT_TRUE(RunUntil(session, [] { return IsIn("Map2_Bakery"); }));
  session.Run(5);
  // Three minutes early the event is known but not on: there is data for the next one, but no
  // current one and no entrance.
  ASSERT_TRUE(Event().NextEventData());
  EXPECT_EQ(engine::Facts::Get("event"), "none");
  EXPECT_FALSE(game::LiveEventAccessManager::Instance()->HasEntrance());

  // The start was 180 seconds away and a few have been played since, so 180 seconds of absence end
  // just after it.
  session.Leave(3 * kMinute);
  ASSERT_TRUE(RunUntil(session, [] { return engine::Facts::Get("event") == GetParam(); }));
  ASSERT_TRUE(RunUntil(session, [] { return game::LiveEventAccessManager::Instance()->HasEntrance(); }));
  EXPECT_EQ(Event().TotalEnergy(), 20);

  // Whoever stops there with goods for somebody isn't taken away from his work.
  CloseAllPopups(session);
  PutInHand(game::Constant::CORN_ITEM_ID);
  auto& player = game::MainPlayerController::Instance()->Owner();
  const glm::vec3 before = player.Position();
  const glm::vec3 entrance = game::LiveEventAccessManager::Instance()->PathingTransform()->Position();
  player.SetPosition(entrance);
  // Three seconds at the entrance with an item in his arms must not take him in: he has to be in
  // the store afterwards and still carry it.
  session.Run(3);
  player.SetPosition(before);
  session.Run(3);
  ASSERT_TRUE(IsIn("Map2_Bakery"));
  ASSERT_EQ(engine::Facts::Get("carried"), "1");

  // The popup's button says that he wants to go there.
  ASSERT_EQ(engine::Input::Tap("SideMenu/Left/LiveEvent"), "");
  session.Run(1);
  ASSERT_EQ(engine::Input::Tap("Welcome/Content/Go"), "");
  ASSERT_TRUE(RunUntil(session, [] { return IsIn(GetParam()); }))
      << engine::Facts::Get("player").value_or("?");
  CloseAllPopups(session);
  game::MainPlayerController::Instance()->Owner().SetPosition({0, 0, 0});  // behind the entrance
  EXPECT_TRUE(CanLieOnFloor(session, game::RvBoosterType::MOVE_MENT_SPEED));
  EXPECT_FALSE(CanLieOnFloor(session, game::RvBoosterType::MONEY));  // the town's buys nothing here
  {
    // The staff is hired on pads here, whatever the store has that he comes from, and whatever he looks at.
    game::PlayerPrefsProperties::PlayerStackUpgradeLevel.Set(1);
    game::AutoPlaySetting::Instance().BuyUpgrade = false;
    Playthrough game(session, 20);
    game.Run(10 * kMinute);
    // Ten minutes of automatic play have to buy at least 8 nodes without getting stuck, though
    // BuyUpgrade is switched off.
    EXPECT_GE(game.BoughtNodeNum(), 8);
    EXPECT_EQ(game.Stuck(), "");
    game::AutoPlaySetting::StopAutoPlay();
  }
  const int earned = Event().LifeTimeMoneyAmount();
  EXPECT_GT(earned, 50);

  session.Leave(14 * kDay);
  ASSERT_TRUE(RunUntil(session, [] { return engine::Facts::Get("event") == "none"; }));
  // The end of the event doesn't move him: he is still in its scene and has to leave by the button
  // in the menu.
  EXPECT_EQ(engine::Facts::Get("scene"), GetParam());
  CloseAllPopups(session);
  // The menu is shut for whoever stands at a box, where the bot may have left him.
  engine::Input::HoldStick({-1, 0.3f});
  // The result isn't checked here; if the menu stays shut, the tap below fails.
  RunUntil(session, [] { return engine::Facts::Get("menu") == "free"; });
  engine::Input::HoldStick({});
  ASSERT_EQ(engine::Input::Tap("SideMenu/Left/LiveEventBack"), "");
  EXPECT_TRUE(RunUntil(session, [] { return IsIn("Map2_Bakery"); }));
  EXPECT_EQ(log.Faults(), "");
}

TEST_P(LiveEvent, LetsInWhoeverStaysThereWithGoodsInHisArms) {
  Session session(PlayFrom(0));
  // The pointer is tested before it is asked for the entrance, as the condition also runs while
  // the store is still coming up.
  ASSERT_TRUE(RunUntil(session, [] {
    const auto* access = game::LiveEventAccessManager::Instance();
    return IsIn("Map2_Bakery") && access && access->HasEntrance();
  }));
  CloseAllPopups(session);
  PutInHand(game::Constant::CORN_ITEM_ID);
  const glm::vec3 entrance = game::LiveEventAccessManager::Instance()->PathingTransform()->Position();
  game::MainPlayerController::Instance()->Owner().SetPosition(entrance);
  // He was set down at the entrance and isn't moved again. Ten seconds are 600 frames, over three
  // times the stay that must not take him in above.
  EXPECT_TRUE(RunUntil(
      session, [] { return IsIn(GetParam()); }, 10));
}

// The network fails when the event ends, and the player is back only when the next one is on.
TEST_P(LiveEvent, PaysOnceHoweverLateSomebodyKnowsTheRank) {
  const auto gems = [] { return game::Wallet::Of(game::CurrencyType::Gem).Amount(); };
  int before = 0;
  {
    const engine::LogCapture quiet;
    Session session(PlayFrom(0));
    ASSERT_TRUE(RunUntil(session, [] { return engine::Facts::Get("event") == GetParam(); }));
    Event().ChangeMoneyAmount(100'000'000, true, false);
    CloseAllPopups(session);
    before = gems();
    // From here on requests are answered with status 503. This has to come before the absence, so
    // that the event ends while the network is down.
    engine::Http::SetTransport(std::make_unique<engine::DirectTransport>(
        [](const auto&, const engine::HttpAnswer& answer) { answer.Send({.status = 503}); }));
    session.Leave(14 * kDay);
    for (int i = 0; i < 3; ++i) {
      CloseAllPopups(session);
      game::Offers::Begin(game::OfferMoment::Arrival);
    }
    EXPECT_EQ(gems(), before);
  }
  // The first return pays 500 gems and shows the result, the second does neither. In the second
  // round RunUntil therefore goes through its full 40 seconds before it says no.
  for (const int paid : {500, 0}) {
    Session session(PlayFrom(-47 * kDay));
    ASSERT_TRUE(RunUntil(session, [] { return IsIn("Map2_Bakery"); }));
    EXPECT_EQ(RunUntil(session, [] { return engine::Facts::Get("popup") == "EventResult"; }), paid > 0);
    CloseAllPopups(session);
    // The expected sum grows within the comparison: from 10 gems it would be 510 after the first
    // round and still 510 after the second.
    EXPECT_EQ(gems(), before += paid);
    EXPECT_NE(engine::Facts::Get("event"), "none");
  }
}

TEST_P(LiveEvent, ShowsItsPopupsAsOftenAsTheyAreAskedFor) {
  Session session(PlayFrom(kDay));
  ASSERT_TRUE(RunUntil(session, [] { return IsIn("Map2_Bakery"); }));
  CloseAllPopups(session);
  for (const auto& [name, value] : engine::EnumerationOf<game::LiveEventPopupType>().Members()) {
    // The second showing matters as much as the first: a popup that was closed once must open
    // again.
    for (int i = 0; i < 2; ++i) {
      Event().ShowPopup(GetParam(), static_cast<game::LiveEventPopupType>(value));
      session.Run(1);
      EXPECT_NE(engine::Facts::Get("popup"), "none") << name;
      BasePopup::CloseLastPopup();
      session.Run(1);
      EXPECT_EQ(engine::Facts::Get("popup"), "none") << name;
    }
  }
}

// Each has an entrance of its own, which must let the player in, and popups of its own.
INSTANTIATE_TEST_SUITE_P(Each, LiveEvent, testing::Values("RocketDiner", "GhostGarden"));

}  // namespace
}  // namespace app
