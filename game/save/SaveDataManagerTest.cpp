/*
 * Drives the player's state through saves on disk: change something, let frames or a pause write
 * it, restart and look at what came back. A listener notes the keys of each write, so tests can
 * also tell how many writes there were and what went together. Tests that call Start have delayed
 * saves; without it a change is on disk at once. One test forks a game that moves cash about,
 * kills it at random moments and checks that the sum is still the same.
 */
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <atomic>
#include <csignal>
#include <limits>

#include "engine/base/Files.h"
#include "engine/base/Random.h"
#include "framework/EventCenter.h"
#include "framework/FrameworkTest.h"
#include "framework/SaveDataHelper.h"
#include "game/save/Collections.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveEvents.h"
#include "game/save/SaveTogether.h"
#include "game/save/StateProperties.h"

namespace game {
namespace {

using framework::EventCenter;
namespace Saved = PlayerPrefsProperties;

constexpr int kMost = std::numeric_limits<int>::max();

struct Listener : engine::Object {
  std::string story;
  // The keys of one write stand together up to a semicolon, so the semicolons count the writes
  // heard.
  void OnSaved(framework::OnSaveFinishEvent& event) { story += engine::Join(event.keyList, " ") + "; "; }
  void OnSwitchPaymentMethod() { story += "switch, "; }
};

class SaveDataManagerTest : public framework::FrameworkTest {
 protected:
  SaveDataManagerTest() { Open(); }

  static SaveDataManager& Player() { return SaveDataManager::Instance(); }
  static void Open() {
    framework::SaveDataHelper::Instance().InitSingleSaveKeys(Saved::SINGLE_SAVE_DATA_KEYS());
    framework::SaveDataHelper::Instance().CheckAndFixSaveData();
  }
  // Stands for a new run of the game: what the player has afterwards is what was saved.
  void Restart() {
    End();
    Open();
  }
  void Listen() { EventCenter::RegisterEvent<framework::OnSaveFinishEvent, &Listener::OnSaved>(&listener); }

  Listener listener;
};

TEST_F(SaveDataManagerTest, ManyChangesOfCashGiveOneWriteASecondAfterTheLast) {
  Start();
  Listen();
  for (int i = 0; i < 10; ++i) {
    Player().ChangeMoneyAmount(5);
    if (i % 2 == 0) RunFrames();
  }
  // The tenth change had no frame after it. Nine frames are still within its delay and two more go
  // past it, so the ten changes make one write.
  RunFrames(9);
  EXPECT_EQ(listener.story, "");
  RunFrames(2);
  EXPECT_EQ(listener.story, "TotalMoneySpent TotalMoneyGained Money; ");
  RunFrames(20);
  EXPECT_EQ(listener.story, "TotalMoneySpent TotalMoneyGained Money; ");

  Restart();
  EXPECT_EQ(Player().CurrentMoney(), 50);
  EXPECT_EQ(Saved::TotalMoneyGained(), 50);
  EXPECT_EQ(Player().LastMinuteMoneyGained(), 0);
}

TEST_F(SaveDataManagerTest, WhatWaitsIsSavedWithTheFirstOfItAndNeverMuchLater) {
  Start();
  Player();
  Listen();
  Player().DelaySaveMoneyOnCashRegister("1_1", 12);
  RunFrames(5);
  Player().SetAmountOnNode("1_2", 30);
  // Six frames after the price but eleven after the cash: the timer of the cash is due and takes
  // the price along.
  RunFrames(6);
  EXPECT_EQ(std::exchange(listener.story, ""), "MoneyOnCashRegister RemainAmounts; ");
  // Restarts the timer in each of 33 frames. One write still comes during them, so restarting
  // can't put it off without end. The last count, 32, goes out with the quit below.
  for (int i = 0; i < 33; ++i) {
    Player().SaveProcessorProducedNum("1_3", i);
    RunFrames();
  }
  EXPECT_EQ(std::exchange(listener.story, ""), "ProducedItemNums; ");
  Player().SetAmountOnNode("1_2", 0);
  Player().OnApplicationQuit();

  Restart();
  EXPECT_EQ(*Player().MoneyOnCashRegister().Find("1_1"), 12);
  EXPECT_EQ(*Player().ProcessorsProducedNumSaveData().Find("1_3"), 32);
  EXPECT_TRUE(Player().RemainAmountOnNodes().empty());
}

TEST_F(SaveDataManagerTest, AStoreThatIsBuiltAnewLosesItsGoodsAndNoOtherOneDoes) {
  Start();
  Player().SaveProcessorProducedNum("1_3", 4);
  Player().SaveProcessorProducedNum("2_3", 5);
  Player().ResetProducedNum(MapName::Map2_Bakery);
  EXPECT_EQ(*Player().ProcessorsProducedNumSaveData().Find("1_3"), 4);
  EXPECT_EQ(*Player().ProcessorsProducedNumSaveData().Find("2_3"), 0);
}

// Cash goes from two tables to the player, into a node and back to the tables: there are always a thousand.
int CountCash() {
  const SaveDataManager& player = SaveDataManager::Instance();
  int sum = player.CurrentMoney();
  for (const auto& [table, money] : player.MoneyOnCashRegister()) sum += money;
  for (const auto& [node, paid] : player.RemainAmountOnNodes()) sum += paid;
  return sum;
}

// What a game tells the process that ends it.
struct Progress {
  std::atomic<int> frames;
  std::atomic<int> finished;  // the last pause that was saved for sure
};

// With pauses, and a disk that is full now and then.
[[noreturn]] void MoveCashUntilKilled(Progress& progress, int seed) {
  SaveDataManager& player = SaveDataManager::Instance();
  engine::Random chance(seed);
  std::optional<engine::DiskFault> full;
  for (int frames = 0;; progress.frames = ++frames) {
    if (chance.Range(0, 15) == 0) full.reset();
    // The fault lasts as long as this optional holds it, until a later frame draws the reset
    // above.
    if (chance.Range(0, 40) == 0 && !full) full.emplace(chance.Range(0, 50'000));
    if (chance.Range(0, 20) == 0) {
      const int pause = Saved::SessionCount() + 1;
      // Noted after the write is confirmed. If the kill falls between the two, the save is ahead
      // of this number, which is why the parent checks for at least, not for equal.
      if (SaveAndWait([=] { Saved::SessionCount.Set(pause); })) progress.finished = pause;
    }
    const std::string table = chance.Range(0, 2) == 0 ? "1_1" : "1_2";
    const int onTable = ValueOf(player.MoneyOnCashRegister(), table);
    // Above 0 the table pays the player, below 0 the player fills the table. With 300 on the
    // table, 120 leaves 180 there and -50 makes it 350; the player's cash moves by the same 120 or
    // -50, so the sum stays.
    const int change = chance.Range(-player.CurrentMoney(), onTable + 1);
    player.ChangeMoneyAmount(change);
    player.DelaySaveMoneyOnCashRegister(table, onTable - change);
    // A third of the cash replaces the earlier payment, which comes back in the same change. With
    // 900 in hand and 60 in the node, paid is 300, the player gets 60 - 300 and has 660, and the
    // node holds 300: 960 in all, as before.
    const int paid = player.CurrentMoney() / 3;
    const int* before = player.RemainAmountOnNodes().Find("1_3");
    player.ChangeMoneyAmount((before ? *before : 0) - paid);
    player.SetAmountOnNode("1_3", paid);
    if (frames % 10 == 0) {
      player.AddPlayerProperties("1_4");
      player.IncrementUpgradeCounts(MapName::Map1_FarmersMarket);
    }
    engine::Frame::Run(0.1);
  }
}

// Comes before all others, while the process is small: that is forked many times faster.
using SaveDataManagerDeathTest = SaveDataManagerTest;

TEST_F(SaveDataManagerDeathTest, NoCashIsLostOrDoubledWhenTheGameIsKilled) {
  Player().DelaySaveMoneyOnCashRegister("1_1", 1000);
  // Shared between parent and child: ordinary memory would be copied by fork, and the parent
  // wouldn't see the child's frames.
  void* shared = mmap(nullptr, sizeof(Progress), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  Progress& progress = *new (shared) Progress{};
  engine::Random moments(5);
  int moved = 0;
  for (int run = 0; run < 40; ++run) {
    Restart();
    ASSERT_EQ(CountCash(), 1000) << "in run " << run;
    ASSERT_GE(Saved::SessionCount(), progress.finished) << "in run " << run;
    ASSERT_EQ(std::ssize(Player().PlayerPropertiesSaveData()),
              Player().GetStoreUpgradeCount(MapName::Map1_FarmersMarket))
        << "in run " << run;
    // Counts the runs that found cash in the player's hands. The check at the end makes sure that
    // cash really moved in most games, and that the sums weren't those of an untouched thousand on
    // the table.
    moved += Player().CurrentMoney() > 0;
    // Has to come before the fork, or the wait below could end at once on the last child's count.
    progress.frames = 0;
    End();
    const pid_t game = fork();
    if (game == 0) {
      Open();
      Start();
      MoveCashUntilKilled(progress, run);
    }
    while (progress.frames < 30) usleep(100);
    // Up to 20 milliseconds more, so that the kills fall at different points of the child's work.
    usleep(static_cast<useconds_t>(moments.Range(0, 20'000)));
    // SIGKILL can't be handled, so the game gets no chance to save. Its end is awaited before the
    // next restart reads the same save.
    kill(game, SIGKILL);
    waitpid(game, nullptr, 0);
  }
  EXPECT_GT(moved, 30);
  munmap(shared, sizeof(Progress));
}

TEST_F(SaveDataManagerTest, APauseSavesAtOnceEvenWhileTimeStandsStill) {
  Start();
  engine::Time::SetScale(0);
  Player().ChangeMoneyAmount(7);
  RunFrames(30);
  // The delay doesn't pass at scale 0, so the cash is counted but not saved. The pause below
  // doesn't need the timer.
  EXPECT_EQ(Saved::Money(), 0);
  Player().OnApplicationPause();
  Restart();
  EXPECT_EQ(Player().CurrentMoney(), 7);
  EXPECT_NE(Saved::LastLogoutTime(), engine::DateTime::Min());
}

TEST_F(SaveDataManagerTest, WhereNobodyCanWaitItIsSavedAtOnce) {
  Player().RefundMoney(40);
  Restart();
  EXPECT_EQ(Player().CurrentMoney(), 40);
  EXPECT_EQ(Player().LastMinuteMoneyGained(), 0);
}

TEST_F(SaveDataManagerTest, NothingGetsIntoTheSaveThatWasDeleted) {
  Start();
  Player().ChangeMoneyAmount(500);
  // Comes before the deletion, or the 500 still waiting could be written into the new save.
  Player().StopSaveData();
  framework::SaveDataHelper::DeleteSaveFile();
  Player().ChangeMoneyAmount(1);
  RunFrames(20);
  Player().OnApplicationQuit();
  Restart();
  EXPECT_EQ(Player().CurrentMoney(), 0);
}

TEST_F(SaveDataManagerTest, AnotherSaveIsNotWrittenOver) {
  Start();
  Player().ChangeMoneyAmount(500);
  framework::SaveData other;
  other.SetInt("Money", 30);
  framework::SaveDataHelper::Instance().OverrideSaveData(other);
  // The 500 was still waiting. When its timer is due in the frames below, it saves what the purse
  // holds by then: 30.
  Player().Reinitialize();
  RunFrames(20);
  Restart();
  EXPECT_EQ(Player().CurrentMoney(), 30);
}

TEST_F(SaveDataManagerTest, NoAmountTurnsNegative) {
  struct Case {
    int before, change, after, gained, spent;
  };
  // The last two cases go to the ends of int: one below the maximum, a change of 5 gains 1, and
  // the smallest int charged to 0 spends nothing.
  for (const Case& expected : {Case{100, 5, 105, 5, 0}, Case{100, -30, 70, 0, -30}, Case{100, 0, 100, 0, 0},
                               Case{100, -130, 0, 0, -100}, Case{kMost - 1, 5, kMost, 1, 0},
                               Case{0, std::numeric_limits<int>::min(), 0, 0, 0}}) {
    Player().SetGemAmount(expected.before);
    // Called to move the mark, so that the checks below see this case alone.
    Player().LastMinuteGemGained();
    Player().LastMinuteGemSpent();
    Player().ChangeGemAmount(expected.change);
    EXPECT_EQ(Player().CurrentGem(), expected.after) << expected.before << " " << expected.change;
    EXPECT_EQ(Player().LastMinuteGemGained(), expected.gained);
    EXPECT_EQ(Player().LastMinuteGemSpent(), expected.spent);
  }
  EXPECT_NE(TakeLog().find("Gem: 130 charged, but there were 100"), std::string::npos);
}

TEST_F(SaveDataManagerTest, PaymentIsSwitchedWhenTicketsRunOutOrComeBack) {
  Player().SetRvTicketAmount(2);
  EventCenter::RegisterEvent<OnSwitchPaymentMethod, &Listener::OnSwitchPaymentMethod>(&listener);
  Player().ChangeRvTicketAmount(-1);
  EXPECT_EQ(listener.story, "");
  Player().ChangeRvTicketAmount(-1);
  Player().ChangeRvTicketAmount(2);
  EXPECT_EQ(listener.story, "switch, switch, ");
}

TEST_F(SaveDataManagerTest, UpgradesTakeTurnsBetweenStackAndSpeed) {
  for (int i = 0; i < 5; ++i) Player().UpgradeNodeLevel("1_1000");
  // Five upgrades give (5 + 1) / 2 = 3 for the stack and 5 / 2 = 2 for the speed.
  EXPECT_EQ(Player().GetNodeStackLevel("1_1000"), 3);
  EXPECT_EQ(Player().GetNodeSpeedLevel("1_1000"), 2);
  EXPECT_EQ(Player().GetNodeStackLevel("1_1001"), 0);
  Restart();
  EXPECT_EQ(Player().GetNodeLevel("1_1000"), 5);
}

TEST_F(SaveDataManagerTest, WhatIsNewToWearStaysNewUntilItIsSeen) {
  EXPECT_EQ(Player().GetTotalCustomizationNum(), 3);
  EXPECT_EQ(Player().GetTotalCustomizeationNum(), 2);
  Player().UnlockNewHat(4, true);
  Player().UnlockNewHat(5, true);
  Player().UnlockNewHat(5, false);
  Player().UnlockPet(10, true);
  Player().EquipHat(4);
  Restart();
  // 3 at the start, plus hat 4 and pet 10. Hat 5 was taken back and doesn't count, though it stays
  // listed as new.
  EXPECT_EQ(Player().GetTotalCustomizationNum(), 5);
  EXPECT_EQ(Saved::HeadIdHaventEquipped(), std::vector{5});
  EXPECT_EQ(Saved::PetIdHaventEquipped(), std::vector{10});
  EXPECT_EQ(Saved::SelectedHatId(), 4);
  EXPECT_TRUE(Saved::EnableShowPet());
}

TEST_F(SaveDataManagerTest, StoresKeepTheirOwnCounts) {
  using enum MapName;
  Player().UnlockMap(Map2_Bakery);
  Player().UnlockMap(Map2_Bakery);
  Player().IncrementUpgradeCounts(Map2_Bakery);
  Player().IncrementUpgradeCounts(Map2_Bakery);
  Player().DecrementUpgradeCounts(Map2_Bakery);
  // This store has no entry yet, so there is nothing to lower and its count stays 0.
  Player().DecrementUpgradeCounts(Map3_ClothingShop);
  Player().AddNodeWatchedRvCount("2_4");
  Player().OnCarDeliveryCameraPanDone();
  const engine::DateTime since = Player().GetStoreIncomeCollectedTime(Map2_Bakery);
  Restart();
  EXPECT_EQ(Player().UnlockedMapSaveData(), (std::vector{Map1_FarmersMarket, Map2_Bakery}));
  EXPECT_EQ(Player().GetStoreUpgradeCount(Map2_Bakery), 1);
  EXPECT_EQ(Player().GetStoreUpgradeCount(Map3_ClothingShop), 0);
  EXPECT_EQ(Player().TryGetNodeWatchedRvCount("2_4"), 1);
  EXPECT_EQ(Player().TryGetNodeWatchedRvCount("2_5"), std::nullopt);
  EXPECT_TRUE(Player().IsCarDeliveryCameraPanDone(Map1_FarmersMarket));
  EXPECT_EQ(Player().GetStoreIncomeCollectedTime(Map2_Bakery), since);
}

}  // namespace
}  // namespace game
