/*
 * Plays small scenes with a table of three piles, a player and start money, and checks piles,
 * balance and save against each other. The fixture writes the few content files that the scenes
 * need and opens the game. Money for a table has to be in the save before AddTable, which reads it
 * there. The last test plays in a forked process, kills it at a chance moment, and counts all
 * money in what was saved.
 */
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <csignal>

#include "engine/base/Random.h"
#include "engine/walk/Body.h"
#include "framework/EventCenter.h"
#include "framework/SaveDataHelper.h"
#include "game/progression/StartMoneyItem.h"
#include "game/save/Collections.h"
#include "game/save/StateProperties.h"
#include "game/store/checkout/DynaMoney.h"
#include "game/store/checkout/MoneyPack.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/StationTest.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using engine::SceneObject;

// Three piles one unit apart with circles of 0.2, so a small player in the middle of one doesn't
// reach the next. Four low and two high points allow six bills in the air.
constexpr std::string_view kTable = R"(
object Table
  MoneyPack moneyStacks="A; B; C"
    lowAirMoneyTransforms: Low1; Low2; Low3; Low4
    highAirMoneyTransform: High1; High2
  object A at -1 0
    Model Name=pile
    DynaMoney m_StackSize=0
    Area Radius=0.2
    MoneyStack dynaMoney=self moneyFlyToAirCurve="0:0 1:1"
  object B at 0 0
    Model Name=pile
    DynaMoney m_StackSize=0
    Area Radius=0.2
    MoneyStack dynaMoney=self moneyFlyToAirCurve="0:0 1:1"
  object C at 1 0
    Model Name=pile
    DynaMoney m_StackSize=0
    Area Radius=0.2
    MoneyStack dynaMoney=self moneyFlyToAirCurve="0:0 1:1"
  object Low1 at 0 2 0
  object Low2 at 0 2 1
  object Low3 at 0 2 2
  object Low4 at 0 2 3
  object High1 at 0 3 0
  object High2 at 0 3 1
)";

struct Bar : engine::Object {
  // Keeps the start and goal of each update in order, so a test sees both how many came and what
  // they said.
  std::vector<std::pair<int, int>> shown;
  void OnUpdated(OnCurrencyUpdated& event) { shown.emplace_back(event.initAmount, event.targetAmount); }
};

class MoneyPackTest : public StationTest {
 protected:
  MoneyPackTest() {
    Write("models/pile.model", "part stack\n  box 1 1 1 color white\npart top\n  box 1 0.1 1 color white\n");
    Write("palette", "white #FFFFFF\n");
    Write("templates/bill.template", "object bill\n");
    Write("assets/Resource_1000.asset", "ResourceItem\n  id: 1000\n  modelRef: bill\n");
    OpenAgain();
  }

  MoneyPack& AddTable(const std::string& key = "1_1") {
    auto& table = Add<MoneyPack>(kTable);
    table.Key = key;
    // The key must be set by now, as the saved money is looked up under it.
    table.InitTableMoney();
    RunFrames();
    return table;
  }
  // A row of bills, ten steps from one to the next.
  void LayStartMoney(int count) {
    for (int i = 0; i < count; ++i) {
      auto& bill = SceneObject::Create("Bill" + std::to_string(i));
      bill.SetPosition({100 + i * 10, 0, 0});
      auto& area = bill.Add<engine::Area>([](engine::Area& around) { around.Radius = 1; });
      bill.Add<StartMoneyItem>([&](StartMoneyItem& item) { item.moneyCollider = &area; });
    }
    RunFrames();
  }
  static void Pay(MoneyPack& table, int money) {
    // The task belongs to the table and runs on with the frames; the call returns before all bills
    // lie.
    table.StartTask(table.SetMoneyOnTableForResources(money, false, true));
  }
  static std::string Piles(const MoneyPack& table) {
    std::string text;
    for (const auto& pile : table.moneyStacks) text += std::to_string(pile->CurrMoney()) + " ";
    return text;
  }
  static int Balance() { return SaveDataManager::Instance().CurrentMoney(); }
};

TEST_F(MoneyPackTest, BillsAreSharedOutAndLaidWhereThereAreFewest) {
  SaveDataManager::Instance().DelaySaveMoneyOnCashRegister("1_1", 7);
  MoneyPack& table = AddTable();
  EXPECT_EQ(Piles(table), "3 2 2 ");
  table.moneyStacks[0]->Push(1);
  table.moneyStacks[2]->Push(1);  // 4 2 3
  // The total counts all 5 at once, 7 + 5 = 12, while only the first bill lies, on the middle
  // pile. The two pushes above went past the total.
  Pay(table, 5);
  EXPECT_EQ(table.OnTableMoney(), 12);
  EXPECT_EQ(Piles(table), "4 3 3 ");
  Wait(1);
  EXPECT_EQ(Piles(table), "5 4 5 ");
  Pay(table, 3000);  // nobody waits minutes for his money
  Wait(4);
  // 3000 goes down as 30 steps of 100, ten for each pile, in about 1.5 seconds.
  EXPECT_EQ(Piles(table), "1005 1004 1005 ");
}

TEST_F(MoneyPackTest, WhoStandsInAPileGetsItAtOnceAndSeesItComeFlying) {
  SaveDataManager::Instance().DelaySaveMoneyOnCashRegister("1_1", 30);
  MoneyPack& table = AddTable();
  SceneObject& player = AddPlayer().Owner();
  player.Add<engine::Body>([](engine::Body& body) { body.Radius = 0.1f; });
  Bar bar;
  framework::EventCenter::RegisterEvent<OnCurrencyUpdated, &Bar::OnUpdated>(&bar);
  player.SetPosition({-1, 0, 0});
  RunFrames(2);
  // The 30 lie as 10 on each pile, and the player stands in the first.
  EXPECT_EQ(Balance(), 10);
  EXPECT_EQ(table.OnTableMoney(), 20);
  EXPECT_EQ(table.CollectingMoneyStackNum(), 1);
  // Ten bills were taken, but there are only four low and two high points.
  EXPECT_EQ(table.moneyStacks[0]->Owner().Children().size(), 6u);  // a bill for each place in the air
  // The balance has risen already, yet the bar hears of it only when the bills have flown.
  EXPECT_TRUE(bar.shown.empty());
  Wait(2);
  EXPECT_EQ(bar.shown, (std::vector<std::pair<int, int>>{{0, 10}}));
  EXPECT_TRUE(table.moneyStacks[0]->Owner().Children().empty());
  // The piles hold 0, 10 and 10, so the bills go to the first, second, third and first again.
  Pay(table, 4);  // two of them on this pile, the emptiest
  Wait(1);
  EXPECT_EQ(Balance(), 12);
  player.SetPosition({50, 0, 50});
  RunFrames(2);
  EXPECT_EQ(table.CollectingMoneyStackNum(), 0);
}

TEST_F(MoneyPackTest, APileIsDrawnAsHighAsItMayBeAndCountsOn) {
  MoneyPack& table = AddTable();
  DynaMoney& pile = *table.moneyStacks[0]->dynaMoney;
  // Nothing was drawn and nothing is, so there is no change and an empty place.
  EXPECT_FALSE(pile.Set(0));
  EXPECT_TRUE(pile.Set(250));
  EXPECT_EQ(pile.StackSize(), 250);
  // Turned by 90 degrees about z, the pile's up points along negative x, so the third bill lies
  // three units that way.
  pile.Owner().SetAngles({0, 0, 90});
  const glm::vec3 place = pile.GetPose(3).position - pile.GetPose(0).position;
  EXPECT_NEAR(place.x, -3 * pile.m_UnitSize.y, 1e-5f);
  // True although the pile is now empty, since the bills that go are still to be seen; the next
  // call changes nothing and gives false.
  EXPECT_TRUE(pile.Set(0));
  EXPECT_FALSE(pile.Set(-4));

  auto& bare = SceneObject::Create("bare").Add<DynaMoney>();
  // The pile warned already when it was created, as its size starts at 1. That is taken out of the
  // log, so the check below finds the new warning.
  TakeLog();
  EXPECT_FALSE(bare.Set(3));
  EXPECT_NE(TakeLog().find("Could not set stack size of \"bare\" - incomplete configuration."),
            std::string::npos);
}

TEST_F(MoneyPackTest, StartMoneyIsThereOnceInAGame) {
  LayStartMoney(2);
  SceneObject& player = AddPlayer().Owner();
  player.Add<engine::Body>();
  player.SetPosition({102, 0, 0});  // within reach of the first one, though not in its own circle
  RunFrames(2);
  EXPECT_EQ(Balance(), 1);
  Wait(2);
  EXPECT_EQ(StartMoneyItem::StartMoneyOnField().size(), 1u);
  OpenAgain();
  LayStartMoney(2);
  // Of the two bills laid again, the one picked up before the restart doesn't count as on the
  // field, and it isn't paid a second time.
  EXPECT_EQ(StartMoneyItem::StartMoneyOnField().size(), 1u);
  EXPECT_EQ(Balance(), 1);
  EXPECT_FALSE(PlayerPrefsProperties::HasStartMoney());
}

// Comes before all others, while the process is small: that is forked many times faster.
using MoneyPackDeathTest = MoneyPackTest;

// Between two tables and the player nothing comes in and nothing goes out, and each picked-up bill is worth
// one.
TEST_F(MoneyPackDeathTest, CashAndTablesBelongToOneMomentWhenTheGameIsKilled) {
  constexpr int kCash = 600;
  constexpr int kBills = 12;
  SaveDataManager::Instance().DelaySaveMoneyOnCashRegister("1_1", kCash);
  // Shared memory, as the child's counting would otherwise change only its own copy after the
  // fork, and the parent would wait forever.
  void* shared =
      mmap(nullptr, sizeof(std::atomic<int>), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  auto& frames = *new (shared) std::atomic<int>;

  const auto play = [&](int seed) {
    engine::Random chance(seed);
    MoneyPack* tables[] = {&AddTable("1_1"), &AddTable("1_2")};
    tables[1]->Owner().SetPosition({0, 0, 10});
    LayStartMoney(kBills);
    SceneObject& player = AddPlayer().Owner();
    player.Add<engine::Body>();
    for (;; ++frames) {
      SaveDataManager& saved = SaveDataManager::Instance();
      // At most half of the balance, so it can't fall below zero: of 600, up to 300 are spent.
      const int spent = chance.Range(0, Balance() / 2 + 1);
      saved.ChangeMoneyAmount(-spent);
      // In five of thirty frames the money goes to a table, otherwise onto a node. Either way it
      // leaves the balance and arrives elsewhere within one frame; a save between the two would
      // change the sum.
      if (frames % 30 < 5) {
        Pay(*tables[chance.Range(0, 2)], spent);
      } else {
        saved.SetAmountOnNode("1_3", ValueOf(saved.RemainAmountOnNodes(), "1_3") + spent);
      }
      // One of the six piles, three on each table, which stand ten units apart.
      if (frames % 17 < 3) player.SetPosition({chance.Range(-1, 2), 0, 10 * chance.Range(0, 2)});
      // Comes after the jump to a pile, so it wins in frames that have both. It leads to the place
      // of one of the twelve start bills.
      if (frames % 20 == 0) player.SetPosition({100 + 10 * chance.Range(0, kBills), 0, 0});
      RunFrames();
    }
  };
  OpenAgain();
  engine::Random moments(3);
  for (int run = 0; run < 15; ++run) {
    // The game is ended before the fork, so that the child opens its own and the parent looks at
    // the save again only after the kill.
    End();
    // Must come before the fork, or the parent could take the count of the last run for this one.
    frames = 0;
    const pid_t game = fork();
    if (game == 0) {
      Open();
      play(run);
    }
    while (frames < 40) usleep(100);
    // After at least 40 frames, up to 30 milliseconds more, so that the end can fall anywhere
    // within a frame.
    usleep(static_cast<useconds_t>(moments.Range(0, 30'000)));
    // This signal can't be caught, so the child gets no chance to save anything on its way out.
    kill(game, SIGKILL);
    // The child has to be gone before its save is opened.
    waitpid(game, nullptr, 0);
    Open();
    int sum = Balance() + ValueOf(SaveDataManager::Instance().RemainAmountOnNodes(), "1_3");
    for (const auto& [table, money] : SaveDataManager::Instance().MoneyOnCashRegister()) sum += money;
    const size_t picked = PlayerPrefsProperties::StartMoneyPackPickedList().size();
    // The save is carried from run to run, and so is the list of picked bills: with 4 picked so
    // far the sum has to be 604.
    ASSERT_EQ(sum, kCash + static_cast<int>(picked)) << "in run " << run;
  }
  // Without some picked bills the runs would say nothing about start money and balance being saved
  // together.
  EXPECT_GT(PlayerPrefsProperties::StartMoneyPackPickedList().size(), 2u);
  munmap(shared, sizeof(std::atomic<int>));
}

}  // namespace
}  // namespace game
