/*
 * Plays thirty days with a simple bot and checks that the quests stay within reach and change from
 * day to day, and that the battle pass isn't used up early. The bot posts the events of forty
 * minutes a day and claims after each of them, then the clock jumps to the next noon. A table of
 * each day's quests, medals and currencies is printed, to help when numbers in the game's tables
 * are tuned.
 */
#include <algorithm>
#include <cstdio>

#include "engine/base/Clock.h"
#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "framework/ServerTimeHelper.h"
#include "game/pass/BattlePassManager.h"
#include "game/pass/BattlePassRewardTrackConfigTable.h"
#include "game/pass/PassEvents.h"
#include "game/pass/PassProperties.h"
#include "game/quests/DailyQuestManager.h"
#include "game/quests/IQuestPlaces.h"
#include "game/quests/QuestEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/tables/ConfigTest.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

using framework::EventCenter;
namespace Saved = PlayerPrefsProperties;

constexpr int kMinutes = 40;  // a day
constexpr double kDay = 86400;

// What the bot does in a minute, and what there is to buy on a day.
constexpr int kStocked = 35;
constexpr int kSold = 34;
constexpr int kMade = 38;
constexpr int kCash = 645;
constexpr int kMinutesPerCar = 10;
constexpr int kNodes = 6;

struct Store : IQuestPlaces {
  bool IsInStore() const override { return true; }
  bool HasBuyable(UnlockType) const override { return true; }
  std::optional<int> PickBuyable(UnlockType) const override { return 10; }
  bool HasCarOrders() const override { return true; }
  bool Lead(DailyQuestType, int) override { return true; }
};

class ThirtyDays : public ConfigTest {
 protected:
  // The test brings no quest table of its own. The quests are unlocked and the server's time is
  // known before Init, so that the first set is there on day 1.
  ThirtyDays() {
    Apply({});
    Saved::IsDailyQuestUnlocked.Set(true);
    backend = [](const engine::HttpQuery&) {
      return engine::Format("timestamp={0};;;", engine::Clock::UtcNow().UnixSeconds());
    };
    framework::ServerTimeHelper::Instance().GetServerTime();
    RunFrames(2);
    quests = &engine::SceneObject::Create("Quests").Add<DailyQuestManager>();
    quests->Init();
    BattlePassManager::Instance().Init();
    RunFrames(2);
  }

  // Over a day this adds up to 1400 stocked, 1360 sold, 1520 made and 25800 in cash. Quests with
  // goals above that can't be finished by this bot in one day.
  void PlayMinute(int minute) {
    EventCenter::PostEvent(OnStockShelves{.StockingNum = kStocked});
    EventCenter::PostEvent(OnCustomerPayEvent{.PaidMoney = kCash, .ItemNum = kSold});
    EventCenter::PostEvent(OnCollectCashRegisterMoney{.CollectedMoney = kCash});
    for (int i = 0; i < kMade; ++i) EventCenter::PostEvent<OnProductMade>();
    // At minutes 0, 10, 20 and 30, which makes four cars a day.
    if (minute % kMinutesPerCar == 0) EventCenter::PostEvent<OnCompleteCarDelivery>();
    // 40 / 6 is 6 in whole numbers, so a node is bought in each sixth minute. The kinds take
    // turns: minute 12 gives 12 / 6 = 2, and so kind 2. As this line leaves the function, anything
    // that belongs to each minute has to stand above it.
    if (minute % (kMinutes / kNodes) != 0) return;
    const auto kind = static_cast<UnlockType>(minute / (kMinutes / kNodes) % 3);
    EventCenter::PostEvent(OnNodeUnlockEvent{.UnlockType = kind, .ItemTypeId = 10});
  }
  std::vector<DailyQuestManager::Quest> Today() const {
    std::vector<DailyQuestManager::Quest> today;
    for (int i = 0; i < quests->SlotNum(); ++i) today.push_back(quests->GetTodayQuestData(i));
    return today;
  }
  // Called after each minute. A quest that was paid is refused from then on, so the sum over the
  // day counts each quest once.
  int Claim() {
    int claimed = 0;
    for (int i = 0; i < quests->SlotNum(); ++i) claimed += quests->Claim(i) ? 1 : 0;
    quests->ClaimDay();
    return claimed;
  }

  engine::FakeClock clock;  // at noon of the day on which a season begins
  Store store;
  DailyQuestManager* quests = nullptr;
};

// Forty minutes a day: there is always something that he can finish and that he hadn't to do the day before,
// and the pass has something for him in the last week, too.
TEST_F(ThirtyDays, BringQuestsToFinishAndAPassThatLasts) {
  const auto& levels = BattlePassRewardTrackConfigTable::Instance();
  constexpr int kLastWeek = 23;
  int levelsBefore = 0;  // that last week
  int reached = 0;
  int gemsBefore = 0;
  std::vector<DailyQuestManager::Quest> yesterday;
  std::printf("day quests medals level gems tickets  money\n");
  for (int day = 1; day <= 30; ++day) {
    int claimed = 0;
    for (int minute = 0; minute < kMinutes; ++minute) {
      PlayMinute(minute);
      claimed += Claim();
    }
    // Taken before the wallet is read, so that the day's figures include what the pass gives.
    BattlePassManager::Instance().GetAllReward();
    const int medals = Saved::BattlePassTrackMedals();
    const int gems = Wallet::Of(CurrencyType::Gem).Amount();
    // The exchange hands back the gems of the day before and stores today's: from 12 to 17 it
    // prints +5. A level takes 100 medals, so 1250 medals are level 12.
    std::printf("%3d %4d/%d %6d %5d %+4d %7d %6d\n", day, claimed, quests->QuestNum(), medals, medals / 100,
                gems - std::exchange(gemsBefore, gems), Wallet::Of(CurrencyType::RvTicket).Amount(),
                Wallet::Of(CurrencyType::Money).Amount());
    EXPECT_GE(claimed, 2) << day;
    const auto wasThere = [&](const auto& quest) { return std::ranges::count(yesterday, quest) > 0; };
    // Today still returns this day's set, because the clock moves only further down. On day 1
    // there is nothing to compare with.
    EXPECT_TRUE(std::ranges::none_of(Today(), wasThere)) << day;
    yesterday = Today();
    reached = std::min(medals, levels.MaxMedalNum()) / 100;
    // Ends up with the level of day 22. If the track were finished by then, reached could not rise
    // above it and the check after the loop would fail.
    if (day < kLastWeek) levelsBefore = reached;
    // The clock moves before the frame runs, so that the manager sees the new day and the next
    // minute is played with new quests.
    clock.Advance(kDay);
    engine::Frame::Run(kDay);
    RunFrames(2);
  }
  EXPECT_GT(reached, levelsBefore);
  EXPECT_GE(reached, 30);
}

}  // namespace
}  // namespace game
