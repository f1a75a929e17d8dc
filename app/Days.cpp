// A player who comes for forty minutes a day, and what each day brings him.

#include <algorithm>
#include <cstdio>
#include <string>

#include "app/session/EventArrival.h"
#include "app/session/MarkedGifts.h"
#include "app/session/Playthrough.h"
#include "app/session/Trial.h"
#include "engine/base/Folders.h"
#include "engine/base/Text.h"
#include "engine/scene/Facts.h"
#include "game/automation/AutoPlaySetting.h"
#include "game/growth/StoreProgressManager.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/quests/DailyQuestManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/wallet/Wallet.h"

namespace {

using app::Playthrough;
using engine::Facts;
using game::CurrencyType;
namespace Saved = game::PlayerPrefsProperties;

constexpr const char* kUsage =
    "days [DAYS [SEED [FIRST_DAY]]]\n"
    "Plays forty minutes a day, 30 days by default, a quarter of an hour of it in an event that is on. It "
    "ends\n"
    "with 1 when a day brings nothing that anybody is glad of, or the quests of the day before, and when a "
    "red\n"
    "mark promises what can't be had. Whatever one promises is taken.\n";
constexpr int kFramesASecond = 20;
constexpr double kMinute = 60;
constexpr double kDay = 86400;
constexpr double kVisit = 40 * kMinute;
constexpr double kInEvent = 15 * kMinute;
constexpr double kBetweenLooks = 5;

// What somebody is glad to get. Money isn't counted: there is always some.
struct Day {
  int things = 0;       // in the stores of the town
  int eventThings = 0;  // in that of an event
  int wardrobe = 0;     // hats, outfits and pets
  int gems = 0;
  int tickets = 0;

  bool IsGood() const { return things + eventThings + wardrobe + gems + tickets > 0; }
};

std::string Fact(const char* name) {
  return Facts::Get(name).value_or("none");
}

int CountWardrobe() {
  const auto& save = game::SaveDataManager::Instance();
  return static_cast<int>(save.UnlockedHeadIds().size() + save.UnlockedOutfitIds().size() +
                          save.UnlockedPetIds().size());
}

// Today's, without how far they are.
std::string TellQuests() {
  std::string told;
  const auto* quests = game::DailyQuestManager::Instance();
  for (int i = 0; quests && i < quests->SlotNum(); ++i) {
    const auto quest = quests->GetTodayQuestData(i);
    if (quest) told += engine::Format(" {0}:{1}", quest->Type, quest->QuestCount);
  }
  return told;
}

bool IsComplete() {
  return game::StoreProgressManager::Instance().GetStoreProgress(Saved::CurrentMap()) >= 1;
}

// Until the time is over, or the bot has driven on.
double PlayStore(app::Session& session, app::MarkedGifts& gifts, double seconds, Day& day, int Day::*things) {
  using Travel = game::AutoPlaySetting::MapTravelIntention;
  Playthrough game(session, kFramesASecond);
  const std::string store = Fact("scene");
  const auto amount = [](CurrencyType type) { return game::Wallet::Of(type).Amount(); };
  while (game.Now() < seconds && Fact("scene") == store) {
    game::AutoPlaySetting::Instance().mapTravelSetting = IsComplete() ? Travel::GoToNewestMap : Travel::None;
    const int gems = amount(CurrencyType::Gem);
    const int tickets = amount(CurrencyType::RvTicket);
    game.Run(kBetweenLooks);
    gifts.TakeAll();
    day.gems += std::max(0, amount(CurrencyType::Gem) - gems);
    day.tickets += std::max(0, amount(CurrencyType::RvTicket) - tickets);
  }
  day.*things += game.BoughtNodeNum();
  return game.Now();
}

Day PlayDay(app::Session& session, app::MarkedGifts& gifts) {
  Day day;
  session.Run(kBetweenLooks);
  const int wardrobe = CountWardrobe();
  const bool isEventOn = Fact("event") != "none";
  for (double left = kVisit - (isEventOn ? kInEvent : 0); left > 0;) {
    left -= PlayStore(session, gifts, left, day, &Day::things);
    for (; left > 0 && !Facts::Get("nodes"); left -= 1) session.Run(1);  // on the road
  }
  if (isEventOn && Facts::Get("nodes") && Fact("event") != "none") {
    app::GoToEvent(session);
    PlayStore(session, gifts, kInEvent, day, &Day::eventThings);
  }
  day.wardrobe = CountWardrobe() - wardrobe;
  return day;
}

bool Play(int days, uint64_t seed, const std::string& firstDay) {
  const engine::ScratchFolders folders;
  app::Session session({.isHeadless = true,
                        .seed = seed,
                        .date = engine::DateTime::Parse(firstDay),
                        .dataFolder = folders.Path()});
  app::MarkedGifts gifts(session);
  std::printf("day things event wardrobe gems tickets quests\n");
  std::string questsBefore;
  bool isWell = true;
  for (int i = 1; i <= days; ++i) {
    const Day day = PlayDay(session, gifts);
    const std::string quests = TellQuests();
    const bool isSame = !quests.empty() && quests == std::exchange(questsBefore, quests);
    std::printf("%3d %6d %5d %8d %4d %7d %s of%s; %s, event %s with %d earned%s%s\n", i, day.things,
                day.eventThings, day.wardrobe, day.gems, day.tickets, Fact("quests").c_str(), quests.c_str(),
                Fact("scene").c_str(), Fact("event").c_str(),
                game::LiveEventManager::Instance().LifeTimeMoneyAmount(), day.IsGood() ? "" : "; NOTHING",
                isSame ? "; THE SAME QUESTS" : "");
    std::fflush(stdout);
    isWell = isWell && day.IsGood() && !isSame;
    session.Restart(kDay - kVisit);
  }
  std::printf("%d gifts behind red marks\n", gifts.TakenNum());
  for (const std::string& fault : gifts.Broken()) std::printf("a red mark lied: %s\n", fault.c_str());
  return isWell && gifts.Broken().empty();
}

}  // namespace

int main(int count, char** words) {
  return app::RunTrial(kUsage, [&] {
    return Play(count > 1 ? std::stoi(words[1]) : 30, count > 2 ? std::stoull(words[2]) : 1,
                count > 3 ? words[3] : "2026-03-02");
  });
}
