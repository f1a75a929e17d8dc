// From one store to the next and back, by car.

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "app/session/EventArrival.h"
#include "app/session/Playthrough.h"
#include "app/session/Session.h"
#include "app/session/StoreArrival.h"
#include "engine/base/Device.h"
#include "engine/base/Enumeration.h"
#include "engine/base/Log.h"
#include "engine/scene/Facts.h"
#include "engine/scene/Steering.h"
#include "engine/scene/World.h"
#include "engine/ui/Input.h"
#include "framework/FlightHelper.h"
#include "game/automation/AutoPlaySetting.h"
#include "game/boosts/RvBoostCustomer.h"
#include "game/boosts/UpgradeCharacter.h"
#include "game/comeback/ComebackProperties.h"
#include "game/growth/MapUnlockConfigTable.h"
#include "game/growth/PrestigeSystemConfigTable.h"
#include "game/growth/RunningBoosts.h"
#include "game/growth/StoreConfigTable.h"
#include "game/growth/StoreProgressManager.h"
#include "game/hud/WayOn.h"
#include "game/liveevents/LiveEventAccessManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/ServerNow.h"
#include "game/store/StoreProperties.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/FlightTable.h"
#include "game/town/CarController.h"
#include "game/town/OverWorldManager.h"
#include "game/town/OverworldEntranceLoader.h"
#include "game/town/StoreHouse.h"
#include "game/town/StorePopUp.h"
#include "game/tutorial/TutorialProperties.h"
#include "game/wardrobe/WardrobeItem.h"

namespace app {
namespace {

using game::MapName;
using game::OverWorldManager;
using game::StorePopUp;

// Every test has its own folder of saved data, and sessions are chained through it: BuyFirstStore
// plays and saves in one session, and the test's own session, made with the same Play(), starts
// from what that one left.
class Town : public testing::Test {
 protected:
  // Emptied here as well as at the end, since a process that died never reached the destructor and
  // its id, which names the folder, can come round again.
  Town() { std::filesystem::remove_all(folder_); }
  ~Town() override { std::filesystem::remove_all(folder_); }

  Options Play() const { return {.isHeadless = true, .seed = 1, .dataFolder = folder_}; }

  // A player who has bought all that there is in the first store, and maybe the next store.
  void BuyFirstStore(bool hasBakery = true) {
    // This session ends with the method, so it is gone before the test opens its own on the same
    // folder.
    Session session(Play());
    session.Run(5);
    auto& save = game::SaveDataManager::Instance();
    for (const auto& node : game::MapUnlockConfigTable::Instance().DataList()) {
      // Without the bakery each node is bought but those of the type Store, which leaves the bot
      // just that purchase to make.
      const bool isBakery = node->BuyItemType == game::BuyObjectType::Store;
      if (hasBakery || !isBakery) save.AddPlayerProperties(node->NodeKey);
    }
    // The bought node and the unlocked map are separate records, so the bakery needs both.
    if (hasBakery) save.UnlockMap(MapName::Map2_Bakery);
    game::PlayerPrefsProperties::IsTakenMoneyFromCashRegister.Set(true);  // the end of the first steps
    game::PlayerPrefsProperties::CurrentTutorialGuide.Set(game::TutorialGuideStep::Finished);
    game::PlayerPrefsProperties::ReceivedComebackReward.Set(true);  // else it stands before the way out
    game::PlayerPrefsProperties::LastReceiveComebackRewardDate.Set(game::ServerNow().Date());
    session.Run(1);
  }

  const std::filesystem::path folder_ =
      std::filesystem::path(testing::TempDir()) / ("town-test-" + std::to_string(getpid()));
};

// The scene's name alone isn't enough: whoever steers or looks for objects next needs the loading
// to be over, too.
bool IsIn(const std::string& scene) {
  return engine::Facts::Get("scene") == scene && engine::Facts::Get("loading") == "no";
}

template <class Condition>
bool RunUntil(Session& session, Condition condition) {
  // Gives up after 2400 frames, which are 40 seconds at 60 frames a second. The condition is asked
  // once more after the loop, so what happens in the last frame still counts; it must therefore
  // still hold when it is asked twice in a row.
  for (int frame = 0; frame < 60 * 40 && !condition(); ++frame) session.RunFrame();
  return condition();
}

// Holds the stick towards a place, until something happens there.
template <class Condition>
bool SteerTo(Session& session, const glm::vec3& place, Condition condition) {
  // The condition comes before the stick, so nothing is steered any more in the frame in which it
  // holds. The direction is worked out anew for each frame, because it changes as the steered one
  // moves, and it is left as it is while there is nobody to steer.
  const bool happened = RunUntil(session, [&] {
    if (condition()) return true;
    if (const auto* steered = engine::ISteered::Current())
      engine::Input::HoldStick(steered->StickTowards(place));
    return false;
  });
  // Let go even when nothing happened, or the stick would stay held during the test's next steps.
  engine::Input::HoldStick({0, 0});
  return happened;
}

// Clears away the popups and walks to the car. True means that the town has been loaded, so the
// caller may use its manager and its car at once.
bool LeaveStore(Session& session) {
  session.Run(3);
  // Closing one popup may bring up another, so this goes on until none is open, but for five
  // rounds at most. A gift has to be claimed before its popup can be closed, and each step gets a
  // second to play out.
  for (int i = 0; i < 5 && game::BasePopup::IsAnyPopupOpened(); ++i) {  // what a store offers at first
    game::BasePopup::LastOpened()->Call("OnClickClaimButton");
    session.Run(1);
    game::BasePopup::CloseLastPopup();
    session.Run(1);
  }
  const glm::vec3 pad = game::OverworldEntranceLoader::Instance()->CarNodeTransform()->Position();
  if (SteerTo(session, pad, [] { return IsIn("OverWorldMap"); })) return true;
  // Tells where he got stuck and whether a popup held him, since the caller's ASSERT_TRUE would
  // only say that it was false.
  ADD_FAILURE() << "the player stands at " << engine::Facts::Get("player").value_or("none") << ", the car at "
                << pad.x << " " << pad.z << ", and there is the popup "
                << engine::Facts::Get("popup").value_or("?");
  return false;
}

// One page serves all stores, so it has to be both active and turned to this one.
bool IsPageShown(MapName store) {
  const StorePopUp* page = StorePopUp::Instance();
  return page && page->Owner().IsActive() && page->CurrMap() == store;
}

// Works only in the town, as the manager is used without asking whether it is there.
glm::vec3 PlaceOf(MapName store) {
  return OverWorldManager::Instance()->GetStoreTransform(store)->Position();
}

// It shows how much of the store is bought.
float HouseSizeOf(MapName store) {
  const engine::SceneObject* node = OverWorldManager::Instance()->GetStoreTransform(store);
  return node->Find<game::StoreHouse>()->House->LocalScale().x;
}

// The store has work for him all the while.
TEST_F(Town, LeadsToTheCarUntilWhoeverAskedForItIsThere) {
  BuyFirstStore();
  Session session(Play());
  session.Run(8);
  while (game::BasePopup::IsAnyPopupOpened()) {
    game::BasePopup::CloseLastPopup();
    session.Run(1);
  }
  // From here on the arrow should point to the car. The twenty seconds that follow give the
  // store's own jobs time to claim it for themselves.
  game::WayOn::Find().Follow();
  session.Run(20);
  const auto* car = game::OverworldEntranceLoader::Instance()->CarNodeTransform();
  // Compares the objects and not their positions, so another target close to the car wouldn't
  // pass.
  EXPECT_EQ(game::MainPlayerController::Instance()->PlaceShownByArrow(), car);
}

TEST_F(Town, LeadsFromStoreToStoreAndBack) {
  BuyFirstStore();
  // Stands before the session so that it also catches faults from the start of the game.
  const engine::LogCapture log;
  Session session(Play());
  ASSERT_TRUE(RunUntil(session, [] { return IsIn("Map1_FarmersMarket"); }));
  constexpr auto kCrowd = game::RvBoosterType::EXTRA_CUSTOMERS;
  game::UpgradeCharacter::ActivateBuff(kCrowd, 100);
  ASSERT_TRUE(LeaveStore(session));
  // Of the 100 seconds more than 50 must be left after the walk to the car. The number is kept to
  // be compared again in the bakery.
  const int secondsLeft = game::RunningBoosts::Instance().SecondsLeft(kCrowd);
  EXPECT_GT(secondsLeft, 50);

  // Everything is bought in the first store and nothing yet in the bakery, so its house has to be
  // the larger one.
  EXPECT_GT(HouseSizeOf(MapName::Map1_FarmersMarket), HouseSizeOf(MapName::Map2_Bakery));
  EXPECT_TRUE(game::WardrobeItem({game::CustomizeType::Hat, 1}).Picture());  // the shop is open here, too

  const auto isBakeryOpen = [] { return IsPageShown(MapName::Map2_Bakery); };
  ASSERT_TRUE(SteerTo(session, PlaceOf(MapName::Map2_Bakery), isBakeryOpen));
  StorePopUp::Instance()->OnClickWrapButton();
  ASSERT_TRUE(RunUntil(session, [] { return IsIn("Map2_Bakery"); }));

  // Boosts have waited for him, and whoever draws customers dances there already.
  session.Run(1);
  // The drive through the town and the loading must not use up the boost; the 5 seconds allow for
  // the time played inside the stores.
  EXPECT_NEAR(game::RunningBoosts::Instance().SecondsLeft(kCrowd), secondsLeft, 5);
  int dancers = 0;
  engine::World::Visit<game::RvBoostCustomer>([&](const auto&) { ++dancers; });
  // Exactly one: none would mean that the boost was lost on the way, two that it was started
  // twice.
  EXPECT_EQ(dancers, 1);

  // Back it goes by itself, past the page of the store that it comes from.
  ASSERT_TRUE(LeaveStore(session));
  game::CarController::Instance()->StartAiAutoDriving(MapName::Map1_FarmersMarket);
  // The check inside the condition runs before each frame, so the bakery's page fails the test
  // even if it shows up only for a moment and the right page follows.
  ASSERT_TRUE(RunUntil(session, [&] {
    EXPECT_FALSE(isBakeryOpen());
    return IsPageShown(MapName::Map1_FarmersMarket);
  }));
  // Reaching the page has to end the drive, or the car would go on under the player's hands.
  EXPECT_FALSE(game::CarController::Instance()->IsAutoDriving());
  StorePopUp::Instance()->OnClickWrapButton();
  ASSERT_TRUE(RunUntil(session, [] { return IsIn("Map1_FarmersMarket"); }));
  EXPECT_EQ(log.Faults(), "");
}

// The first page that he sees leads him to his new store, but only from the one before that: the next page of
// any other is further away.
TEST_F(Town, HoldsNobodyWhoLooksAtOtherStoresFirst) {
  BuyFirstStore();
  Session session(Play());
  ASSERT_TRUE(RunUntil(session, [] { return IsIn("Map1_FarmersMarket"); }));
  ASSERT_TRUE(LeaveStore(session));
  // The café comes first on purpose: looking at its page must leave the stick free and must not
  // use up the guidance, which is still due at the first store, where the stick is then locked.
  for (const auto& [store, stick] :
       {std::pair(MapName::Map4_Cafe, "free"), {MapName::Map1_FarmersMarket, "locked"}}) {
    // The car is put at the house instead of being driven there, so a locked stick or a page on
    // the way can't spoil the check.
    game::CarController::Instance()->SetPosition(*OverWorldManager::Instance()->GetStoreTransform(store));
    ASSERT_TRUE(RunUntil(session, [store] { return IsPageShown(store); })) << engine::EnumText(store);
    session.Run(1);
    EXPECT_EQ(engine::Facts::Get("stick"), stick) << engine::EnumText(store);
  }
}

// A car is wider than those for whom ways are searched.
TEST_F(Town, HasRoomForTheCarWhereItIsLed) {
  BuyFirstStore();
  Session session(Play());
  ASSERT_TRUE(RunUntil(session, [] { return IsIn("Map1_FarmersMarket"); }));
  // Set before the town is entered. The test above leaves it alone and finds the stick locked at
  // the first store's page, which would keep the car from being steered here.
  game::PlayerPrefsProperties::IsFirstEnterStore2.Set(false);
  ASSERT_TRUE(LeaveStore(session));
  // Pairs of start and end. The first leg goes 16 to one side and 47 along, about 50 as the crow
  // flies, and counts as done less than 2 from its end.
  for (const auto& [from, to] : {std::pair(glm::vec3(-6, 0, 26), glm::vec3(-22, 0, -21)),
                                 {{-38, 0, -54}, {-57.8f, 0, -51.6f}},
                                 {{-6, 0, 50}, {-22, 0, 34}}}) {
    // Each leg starts from its own place, and a failure doesn't stop the loop, so one blocked way
    // doesn't hide the next.
    game::CarController::Instance()->Owner().SetPosition(from);
    EXPECT_TRUE(
        SteerTo(session, to,
                [&] { return glm::distance(game::CarController::Instance()->SteeredPosition(), to) < 2; }))
        << "to " << to.x << " " << to.z << ", it stands at " << *engine::Facts::Get("player");
  }
}

TEST_F(Town, HasTheHouseOfALiveEvent) {
  BuyFirstStore();
  Options play = Play();
  // Only this session is moved to the day on which the event starts; the purchases were made
  // before, on the usual date.
  play.date = FindEventStart("RocketDiner");
  Session session(play);
  ASSERT_TRUE(RunUntil(session, [] { return IsIn("Map1_FarmersMarket"); }));
  ASSERT_TRUE(LeaveStore(session));
  const glm::vec3 entrance = game::LiveEventAccessManager::Instance()->PathingTransform()->Position();
  // No button is pressed here: reaching the entrance has to be enough to get in.
  EXPECT_TRUE(SteerTo(session, entrance, [] { return IsIn("RocketDiner"); }));
}

TEST_F(Town, LeadsTheBotToTheBakeryThatItBuysAndWhereItPlaysOn) {
  BuyFirstStore(false);
  Session session(Play());
  ASSERT_TRUE(RunUntil(session, [] { return IsIn("Map1_FarmersMarket"); }));
  const auto& nodes = game::MapUnlockConfigTable::Instance();
  // Adds the price of this node to his money, so that the bot needn't earn it first.
  game::SaveDataManager::Instance().ChangeMoneyAmount(nodes.TryGetUnlockConfigData("1_67")->Price());
  game::AutoPlaySetting::Instance().mapTravelSetting =
      game::AutoPlaySetting::MapTravelIntention::GoToNewestMap;
  Playthrough game(session, 20);
  while (game.Now() < 300 && !IsIn("Map2_Bakery")) game.Run(1);
  ASSERT_TRUE(IsIn("Map2_Bakery"));
  // Two stages: three nodes soon after he arrives show that nothing blocks his start, and eight
  // after 600 more that he keeps going. The longest wait then tells whether he stood idle in
  // between.
  game.Run(20);
  EXPECT_GE(std::stoi(*engine::Facts::Get("nodes")), 3)
      << "he stands behind popup " << *engine::Facts::Get("popup");
  game.Run(600);
  EXPECT_GE(std::stoi(*engine::Facts::Get("nodes")), 8);
  EXPECT_LT(game.LongestWait(), 180);
  EXPECT_EQ(game.Stuck(), "");
}

// The first store has no start money to be taken, and its way on is tested above.
TEST_F(Town, HasAWayFromEachStoreToTheNext) {
  // The list is read in a session of its own, which is gone before the loop empties the folder and
  // opens others.
  const std::vector<MapName> stores = [this] {
    const Session session(Play());
    return game::StoreConfigTable::Instance().AvailableStores();
  }();
  // Skips the first store, and stops before the last, which has no next one: five stores would
  // give the journeys 1 to 2, 2 to 3 and 3 to 4, counted from 0.
  for (size_t i = 1; i + 1 < stores.size(); ++i) {
    // Nothing may be left from the store before, so the folder is emptied first, then filled by
    // FinishStore, and only then opened by the session.
    std::filesystem::remove_all(folder_);
    FinishStore(folder_, stores[i]);
    Session session(Play());
    game::AutoPlaySetting::Instance().mapTravelSetting =
        game::AutoPlaySetting::MapTravelIntention::GoToNewestMap;
    Playthrough game(session, 20);
    const std::string next = engine::EnumText(stores[i + 1]);
    while (game.Now() < 300 && !IsIn(next)) game.Run(1);
    EXPECT_TRUE(IsIn(next)) << next
                            << " stays closed while the bot does this: " << *engine::Facts::Get("errand")
                            << ", popup " << *engine::Facts::Get("popup") << game.Stuck();
  }
}

// It has bought enough there. What it gets for beginning anew, and what it loses, are saved together.
TEST_F(Town, LeadsTheBotToThePrestigeOfItsStore) {
  BuyFirstStore();
  Session session(Play());
  ASSERT_TRUE(RunUntil(session, [] { return IsIn("Map1_FarmersMarket"); }));
  engine::Device::Current().isEditor = true;  // who may change the configuration
  framework::GlobalContext::Flight().SetFlightValue(game::FlightTable::ENABLE_FEATURE, "EnablePrestigeSystem",
                                                    "value", "1");
  game::PlayerPrefsProperties::IsFirstEnterStore2.Set(false);
  auto& save = game::SaveDataManager::Instance();
  constexpr auto kStore = MapName::Map1_FarmersMarket;
  while (save.GetStoreUpgradeCount(kStore) < 300) save.IncrementUpgradeCounts(kStore);  // more than once
  game::AutoPlaySetting::Instance().mapTravelSetting =
      game::AutoPlaySetting::MapTravelIntention::PrestigeEveryStore;
  Playthrough game(session, 20);
  // Read before the bot plays, as the reward is measured against it. The wait for the town has to
  // come first: he starts in the store to which he returns, so the second wait alone would be over
  // at once. Both use the same clock, so if he reaches the town at 250, he has 150 left to get
  // back.
  const int gems = save.CurrentGem();
  while (game.Now() < 300 && !IsIn("OverWorldMap")) game.Run(1);
  while (game.Now() < 400 && !IsIn("Map1_FarmersMarket")) game.Run(1);
  ASSERT_TRUE(IsIn("Map1_FarmersMarket"));
  // Neither more nor less than one reward, so it can't have been paid twice.
  EXPECT_EQ(save.CurrentGem(), gems + game::PrestigeSystemConfigTable::Instance().GetGemReward(kStore));
  // Down from at least 300, but not asked to be 0, because the bot may already be buying again.
  EXPECT_LT(save.GetStoreUpgradeCount(kStore), 60);
  EXPECT_LT(game::StoreProgressManager::Instance().GetStoreProgress(kStore), 0.2);
  // Beginning anew in one store must not lock the next.
  EXPECT_TRUE(save.IsStoreUnlock(MapName::Map2_Bakery));
}

TEST_F(Town, PagesFromStoreToStoreWithTheCar) {
  BuyFirstStore();
  Session session(Play());
  ASSERT_TRUE(RunUntil(session, [] { return IsIn("Map1_FarmersMarket"); }));
  game::PlayerPrefsProperties::IsFirstEnterStore2.Set(false);
  ASSERT_TRUE(LeaveStore(session));
  const auto isHomeOpen = [] { return IsPageShown(MapName::Map1_FarmersMarket); };
  ASSERT_TRUE(SteerTo(session, PlaceOf(MapName::Map1_FarmersMarket), isHomeOpen));

  // From the first one back to the last, which nobody can enter yet.
  StorePopUp& page = *StorePopUp::Instance();
  // Going back from the first store wraps round to the last.
  page.OnClickPrevButton();
  session.Run(0.5);
  EXPECT_TRUE(IsPageShown(MapName::Map10_EggSandwichStore));
  // A closed store can be looked at, but its page offers no way in.
  EXPECT_FALSE(page.WrapBtnInteractable());
  const glm::vec3 car = game::CarController::Instance()->SteeredPosition();
  // The car has to come along with the page, to within 10 of the house that it shows.
  EXPECT_LT(glm::distance(car, PlaceOf(MapName::Map10_EggSandwichStore)), 10);

  // It goes when the player drives on.
  engine::Input::HoldStick({1, 0});
  session.Run(1);
  engine::Input::HoldStick({0, 0});
  EXPECT_FALSE(page.Owner().IsActive());
}

}  // namespace
}  // namespace app
