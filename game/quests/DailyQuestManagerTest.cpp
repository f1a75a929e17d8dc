/*
 * Drives a DailyQuestManager through days, restarts and purchases against a small quest table and
 * a pretend store, and checks which quests it draws, what counts towards them and when they pay. A
 * test calls Begin, which lays down the tables, makes the manager and starts it; then it posts
 * game events or moves time with Pass, and reads the slots again. Clock, server answer and store
 * come from the fixture. The draw is left to chance, so a test that needs a certain quest goes
 * through days until it comes.
 */
#include <set>

#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "framework/ServerTimeHelper.h"
#include "game/pass/PassEvents.h"
#include "game/quests/DailyQuestManager.h"
#include "game/quests/IQuestPlaces.h"
#include "game/quests/QuestEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveTogether.h"
#include "game/tables/ConfigTest.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

using enum DailyQuestType;
using framework::EventCenter;
using framework::ServerTimeHelper;
namespace Saved = PlayerPrefsProperties;

constexpr double kDay = 86400;

// Easy: 500 cash, 20 shelves, a field, a car. Medium: cash, 60 sales, 30 products. Hard: 100 shelves, 2 cars,
// 5 better animals.
constexpr const char* kQuests =
    "pk_key,type,quest_count,reward_type,reward_count,difficulty\n"
    "0,7,500,0,50,0\n1,8,20,0,60,0\n2,0,1,0,70,0\n3,6,1,0,70,0\n"
    "4,7,900,1,1,1\n5,9,60,1,2,1\n6,10,30,1,1,1\n7,8,100,2,4,2\n8,6,2,2,3,2\n9,4,5,2,3,2\n";

// The constructor of IQuestPlaces makes the newest instance the current one, so being a member of
// the fixture is enough for this store to be asked. A test may change the two flags at any point.
struct Store : IQuestPlaces {
  bool IsInStore() const override { return isThere; }
  bool HasBuyable(UnlockType kind) const override { return hasMore && kind == UnlockType::Field; }
  std::optional<int> PickBuyable(UnlockType) const override { return 10; }
  bool HasCarOrders() const override { return hasMore; }
  bool Lead(DailyQuestType, int) override { return true; }

  bool isThere = true;
  bool hasMore = false;  // than what every store has
};

class DailyQuests : public ConfigTest {
 protected:
  void Begin(bool isClockKnown = true) {
    Apply({{"DailyQuestConfig", kQuests},
           {"StoreConfig", "pk_key,store_name,reward_factor\n0,Market,1\n1,Bakery,3\n2,Tailor,9\n"},
           {"EnableFeature", "pk_key,value\nEnableDailyQuest,2\n"}});
    Saved::IsDailyQuestUnlocked.Set(true);
    quests = &engine::SceneObject::Create("Quests").Add<DailyQuestManager>();
    // Quests can't be had before the server's time is known, so it is asked first and Init
    // succeeds at its first call.
    if (isClockKnown) AskTime();
    quests->Init();
  }
  void AskTime() {
    // Built from the fake clock at the moment of the query, so that server time and local time
    // agree after each jump, too.
    backend = [](const engine::HttpQuery&) {
      return engine::Format("timestamp={0};;;", engine::Clock::UtcNow().UnixSeconds());
    };
    ServerTimeHelper::Instance().GetServerTime();
    RunFrames(2);
  }
  // Begin puts a new manager into quests, so slots have to be looked up again afterwards. Clock
  // and store stay as the test has set them.
  void Restart() {
    SaveTogether();
    End();
    Begin();
  }
  void Pass(double seconds) {
    // The clock goes first, so that the tasks which the frame wakes already read the later time.
    clock.Advance(seconds);
    engine::Frame::Run(seconds);
    RunFrames(2);
  }
  // Slots can change place from day to day, so tests look for the type. -1 means that today has no
  // such quest.
  int Find(DailyQuestType type) const {
    for (int i = 0; i < quests->SlotNum(); ++i) {
      if (quests->GetTodayQuestData(i)->Type == type) return i;
    }
    return -1;
  }
  int ProgressOf(DailyQuestType type) const { return quests->Progress(Find(type)); }

  engine::FakeClock clock;  // at noon
  Store store;
  DailyQuestManager* quests = nullptr;
};

TEST_F(DailyQuests, AreWhatTheStoreOffersAndNoTypeTwice) {
  Begin();
  // The medium cash quest and the hard one for 100 shelves fall out, because the easy quests have
  // taken these types already.
  std::set<DailyQuestType> types;
  for (int i = 0; i < quests->SlotNum(); ++i) types.insert(quests->GetTodayQuestData(i)->Type);
  // Cash and shelves are all that is easy here, and so nothing is left for the hard one.
  EXPECT_EQ(types, (std::set{CollectCash, StockShelves, SellGoods, MakeProducts}));
  EXPECT_EQ(quests->SlotNum(), 4);

  store.hasMore = true;
  std::set<DailyQuestManager::Quest> yesterday;
  for (int day = 0; day < 40; ++day) {
    Pass(kDay);
    types.clear();
    std::set<DailyQuestManager::Quest> tasks;
    for (int i = 0; i < quests->SlotNum(); ++i) {
      types.insert(quests->GetTodayQuestData(i)->Type);
      tasks.insert(quests->GetTodayQuestData(i));
    }
    EXPECT_EQ(types.size(), quests->SlotNum()) << day;
    // Whole sets are compared, so one different quest is enough. The first day is compared with an
    // empty set.
    EXPECT_NE(tasks, yesterday) << day;
    yesterday = tasks;
    EXPECT_EQ(Find(PurchaseField) < 0, DailyQuestManager::TargetItem(PurchaseField) < 0);
  }
}

TEST_F(DailyQuests, ArePaidOnceWhenDoneAndTheWholeDayAfterThem) {
  Begin();
  int medals = 0;
  const auto count = [&](OnClaimDailyQuestTaskReward&) { ++medals; };
  EventCenter::RegisterEvent<OnClaimDailyQuestTaskReward>({quests, count});
  const int cash = Find(CollectCash);
  EventCenter::PostEvent(OnCollectCashRegisterMoney{.CollectedMoney = 450});
  EXPECT_FALSE(quests->Claim(cash));
  // 450 and 80 make 530, but progress stops at the goal of 500.
  EventCenter::PostEvent(OnCollectCashRegisterMoney{.CollectedMoney = 80});
  EXPECT_EQ(quests->Progress(cash), 500);
  EXPECT_TRUE(quests->HasNews());
  EXPECT_TRUE(quests->Claim(cash));
  EXPECT_FALSE(quests->Claim(cash));
  EXPECT_EQ(Wallet::Of(CurrencyType::Money).Amount(), 50);
  EXPECT_FALSE(quests->ClaimDay());

  EventCenter::PostEvent(OnStockShelves{.StockingNum = 20});
  // Sales count by items, not by money: 60 items reach the goal of 60, where the 9 that were paid
  // would not.
  EventCenter::PostEvent(OnCustomerPayEvent{.PaidMoney = 9, .ItemNum = 60});
  for (int i = 0; i < 30; ++i) EventCenter::PostEvent<OnProductMade>();
  for (int i = 0; i < quests->SlotNum(); ++i) quests->Claim(i);
  EXPECT_TRUE(quests->ClaimDay());
  EXPECT_FALSE(quests->ClaimDay());
  EXPECT_EQ(Wallet::Of(CurrencyType::Gem).Amount(), 3);
  // One event for each of the four quests. The claims that were refused must not have posted any.
  EXPECT_EQ(medals, 4);
}

TEST_F(DailyQuests, AskForTheCashThatTheStoreOfThatMorningMakes) {
  Saved::CurrentMap.Set(MapName::Map2_Bakery);
  Begin();
  const int cash = Find(CollectCash);
  // The bakery's factor of 3 turns 500 into 1500, so 1490 falls short. The tailor's 9 would ask
  // for 4500; as the goal stays with the morning's store, 10 more are enough.
  EventCenter::PostEvent(OnCollectCashRegisterMoney{.CollectedMoney = 1490});
  EXPECT_FALSE(quests->IsComplete(cash));
  Saved::CurrentMap.Set(MapName::Map3_ClothingShop);
  EventCenter::PostEvent(OnCollectCashRegisterMoney{.CollectedMoney = 10});
  EXPECT_TRUE(quests->IsComplete(cash));
}

TEST_F(DailyQuests, AskForNoMoreUpgradesThanThereAre) {
  SaveDataManager::Instance().AddPlayerProperties("1_14");  // a chicken with four levels to go
  Begin();
  // The only upgrade quest in the table asks for 5, so four levels are too few, whatever is drawn.
  for (int day = 0; day < 20; ++day, Pass(kDay)) EXPECT_LT(Find(UpgradeAnimal), 0);
  SaveDataManager::Instance().AddPlayerProperties("1_20");  // and a cow
  // The limit of 20 days lets the test fail, rather than run forever, when the quest doesn't come.
  for (int day = 0; day < 20 && Find(UpgradeAnimal) < 0; ++day) Pass(kDay);
  EXPECT_GE(Find(UpgradeAnimal), 0);
}

TEST_F(DailyQuests, CountOnlyThePurchaseThatTheyAskFor) {
  store.hasMore = true;
  Begin();
  while (Find(PurchaseField) < 0) Pass(kDay);
  // First the right kind with the wrong item, then the right item with the wrong kind. Only both
  // together, as PickBuyable gave them, may count.
  EventCenter::PostEvent(OnNodeUnlockEvent{.UnlockType = UnlockType::Field, .ItemTypeId = 13});
  EventCenter::PostEvent(OnNodeUnlockEvent{.UnlockType = UnlockType::Stand, .ItemTypeId = 10});
  EXPECT_EQ(ProgressOf(PurchaseField), 0);
  EventCenter::PostEvent(OnNodeUnlockEvent{.UnlockType = UnlockType::Field, .ItemTypeId = 10});
  EXPECT_EQ(ProgressOf(PurchaseField), 1);
}

TEST_F(DailyQuests, LastUntilMidnightAcrossRestarts) {
  Begin();
  const auto stock = [] { EventCenter::PostEvent(OnStockShelves{.StockingNum = 20}); };
  stock();
  quests->Claim(Find(StockShelves));
  Restart();
  EXPECT_EQ(ProgressOf(StockShelves), 20);
  EXPECT_TRUE(quests->IsClaimed(Find(StockShelves)));

  // From noon this ends two seconds after midnight. The store has no other easy quests, so shelves
  // come again, counted from 0.
  Pass(12 * 3600 + 2);  // in the middle of play
  EXPECT_EQ(ProgressOf(StockShelves), 0);
  stock();
  Restart();  // still the same day: it isn't given another set
  EXPECT_EQ(ProgressOf(StockShelves), 20);
  EXPECT_FALSE(quests->IsClaimed(Find(StockShelves)));

  // No frame runs between this and the restart, so the new manager has to see from what was saved
  // that the day is over.
  clock.Advance(kDay);
  Restart();
  EXPECT_EQ(ProgressOf(StockShelves), 0);
}

TEST_F(DailyQuests, WaitForAStoreAndForTheClock) {
  Begin(false);
  EXPECT_FALSE(quests->IsInit());
  // Init isn't called again here: the arrival of the time has to be enough.
  AskTime();
  EXPECT_TRUE(quests->IsInit());

  EventCenter::PostEvent(OnStockShelves{.StockingNum = 7});
  store.isThere = false;  // on the road at midnight
  // Midnight passes, but outside a store nothing can be drawn, so the old set stays with its
  // progress of 7 until Init is called back in the store.
  Pass(kDay);
  EXPECT_EQ(ProgressOf(StockShelves), 7);
  store.isThere = true;
  quests->Init();
  EXPECT_EQ(ProgressOf(StockShelves), 0);
}

}  // namespace
}  // namespace game
