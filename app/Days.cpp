// A player who comes every day, what greets him and what each day brings him.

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
#include "engine/scene/Time.h"
#include "engine/ui/Input.h"
#include "game/automation/AutoPlaySetting.h"
#include "game/gacha/GachaBox.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreConfigTable.h"
#include "game/growth/StoreProgressManager.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/quests/DailyQuestManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/stage/Offers.h"
#include "game/stage/SceneLoader.h"
#include "game/tables/LiveEventConfigTable.h"
#include "game/town/TownStore.h"
#include "game/wallet/Purchase.h"
#include "game/wallet/Wallet.h"
#include "game/wardrobe/WardrobeItem.h"

namespace {

using app::Playthrough;
using engine::Facts;
using game::CurrencyType;
using game::MapName;
namespace Saved = game::PlayerPrefsProperties;

constexpr const char* kUsage =
    "days [DAYS [SEED [FIRST_DAY [MINUTES]]]]\n"
    "Plays forty minutes a day, 30 days by default, three eighths of it in an event that is on. It ends "
    "with\n"
    "1 when a day brings nothing that anybody is glad of, or the quests of the day before, when half a "
    "minute\n"
    "after he has closed the first popup others still greet him, and when a red mark promises what can't be\n"
    "had. Whatever one promises is taken.\n";
constexpr int kFramesASecond = 20;
constexpr double kMinute = 60;
constexpr double kDay = 86400;
constexpr double kPartInEvent = 0.375;
constexpr double kBetweenLooks = 5;

// What somebody is glad to get. Money, gems and tickets alone don't count: there are always some.
struct Day {
  int things = 0;       // in the stores of the town
  int eventThings = 0;  // in that of an event
  int wardrobe = 0;     // hats, outfits and pets
  int levels = 0;       // of the pass
  int boxes = 0;        // that he opened for gems
  int gems = 0;
  int tickets = 0;
  std::string laterPopups;  // at the stores that he drove to

  bool IsGood() const { return things + eventThings + wardrobe + levels + boxes > 0; }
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

bool IsComplete(MapName store) {
  return game::StoreProgressManager::Instance().GetStoreProgress(store) >= 1;
}

// The newest store that can still be built anew, once there is nothing else to buy in the town.
MapName FindNextToBuild() {
  const auto& remodel = game::RemodelSystemManager::Instance();
  std::vector<MapName> stores = game::StoreConfigTable::Instance().AvailableStores();
  if (remodel.GetStoreLevel(stores.back()) == 0 && !IsComplete(stores.back())) return MapName::None;
  std::ranges::reverse(stores);
  const auto next = std::ranges::find_if(
      stores, [&](MapName store) { return remodel.GetStoreLevel(store) < remodel.kHighestLevel; });
  return next == stores.end() ? MapName::None : *next;
}

// What the bar of the next goal leads to once nothing is left to buy anywhere.
void BuildAnew(app::Session& session) {
  game::AutoPlaySetting::StopAutoPlay();
  for (const char* button : {"WayOn", "Offer/Build", "Done/Collect"}) {
    session.Run(1.5);
    engine::Input::Tap(button);
  }
}

// Until the time is over, or the bot has driven on or begins anew.
double PlayStore(app::Session& session, app::MarkedGifts& gifts, double seconds, Day& day, int Day::*things) {
  using Travel = game::AutoPlaySetting::MapTravelIntention;
  Playthrough game(session, kFramesASecond);
  const std::string store = Fact("scene");
  const auto amount = [](CurrencyType type) { return game::Wallet::Of(type).Amount(); };
  while (game.Now() < seconds && Fact("scene") == store) {
    const bool isComplete = IsComplete(Saved::CurrentMap());
    const MapName next = isComplete ? FindNextToBuild() : MapName::None;
    game::AutoPlaySetting::Instance().mapTravelSetting =
        isComplete && next == MapName::None ? Travel::GoToNewestMap : Travel::None;
    const int gems = amount(CurrencyType::Gem);
    const int tickets = amount(CurrencyType::RvTicket);
    game.Run(kBetweenLooks);
    gifts.TakeAll();
    day.gems += std::max(0, amount(CurrencyType::Gem) - gems);
    day.tickets += std::max(0, amount(CurrencyType::RvTicket) - tickets);
    if (next == MapName::None || Fact("popup") != "none" || game::SceneLoader::IsLiveEventLevel()) continue;
    next == Saved::CurrentMap() ? BuildAnew(session) : game::TownStore::DriveTo(next);
    session.Run(kBetweenLooks);
    break;
  }
  day.*things += game.BoughtNodeNum();
  return game.Now();
}

// In the event's shop. The hat is what most people get first.
void BuyWithTokens() {
  const auto event = game::LiveEventManager::Instance().CurrentEventData();
  if (!event) return;
  const std::pair<game::WardrobeItem, int> sold[]{
      {{game::CustomizeType::Hat, event->headRewardId}, event->headCost},
      {{game::CustomizeType::Outfit, event->outfitRewardId}, event->outfitCost}};
  for (const auto& [item, price] : sold) {
    if (item.IsOwned()) continue;
    const auto give = [&item = item] { item.Give(); };
    if (!game::Purchase{.Currency = CurrencyType::LE_money, .Price = price, .Grant = give}.TryBuy()) return;
  }
}

// He keeps his gems for a day that brings nothing else.
int OpenBox(app::MarkedGifts& gifts) {
  const game::GachaBox box(game::GachaBoxType::WardrobeBox);
  if (!game::Wallet::Of(CurrencyType::Gem).Has(box.Price())) return 0;
  box.Open({game::RvPayment::Gem, box.Price()});
  gifts.CloseAll();
  return 1;
}

// What comes up by itself before he can play.
struct Greeting {
  std::string popups;
  double seconds = 0;  // from when he had closed the first until he had closed the last

  bool IsShort() const { return seconds <= kMinute / 2; }
};

// He looks at each, and holds still meanwhile. An arrow that he has to follow is his first errand.
Greeting BeGreeted(app::Session& session, app::MarkedGifts& gifts) {
  constexpr double kToRead = 2;
  constexpr double kPatience = 10 * kMinute;
  Greeting greeting;
  double firstClosed = 0;
  session.Run(kBetweenLooks);
  const double end = engine::Time::Now() + kPatience;
  while (game::Offers::IsShowing(game::OfferMoment::Arrival) && engine::Time::Now() < end) {
    session.Run(0.2);
    const std::string popup = Fact("popup");
    if (popup == "none" && Fact("pointed_at") != "none") {
      greeting.popups += " Arrow";
      break;
    }
    if (Fact("dimmed") != "yes") continue;  // an order beside the game holds nobody up
    session.Run(kToRead);
    gifts.CloseOne();
    if (Fact("popup") == popup) continue;
    greeting.popups += " " + popup;
    if (firstClosed == 0) firstClosed = engine::Time::Now();
    greeting.seconds = engine::Time::Now() - firstClosed;
  }
  return greeting;
}

int PassLevel() {
  return std::stoi(Facts::Get("pass_level").value_or("0"));
}

Day PlayDay(app::Session& session, app::MarkedGifts& gifts, double seconds) {
  Day day;
  const int wardrobe = CountWardrobe();
  const int level = PassLevel();
  const bool isEventOn = Fact("event") != "none";
  const double inEvent = isEventOn ? seconds * kPartInEvent : 0;
  const auto arrive = [&] {
    game::AutoPlaySetting::StopAutoPlay();
    gifts.CloseAll();
    day.laterPopups += BeGreeted(session, gifts).popups;
  };
  for (double left = seconds - inEvent; left > 0;) {
    left -= PlayStore(session, gifts, left, day, &Day::things);
    for (; left > -kMinute && !Facts::Get("nodes"); left -= 1) session.Run(1);  // on the road
    arrive();
  }
  if (isEventOn && Facts::Get("nodes") && Fact("event") != "none") {
    game::AutoPlaySetting::Instance().mapTravelSetting = game::AutoPlaySetting::MapTravelIntention::None;
    app::GoToEvent(session);
    arrive();
    PlayStore(session, gifts, inEvent, day, &Day::eventThings);
    BuyWithTokens();
  }
  day.wardrobe = CountWardrobe() - wardrobe;
  day.levels = std::max(0, PassLevel() - level);
  if (!day.IsGood()) day.boxes = OpenBox(gifts);
  return day;
}

bool Play(int days, uint64_t seed, const std::string& firstDay, double seconds) {
  const engine::ScratchFolders folders;
  app::Session session({.isHeadless = true,
                        .seed = seed,
                        .date = engine::DateTime::Parse(firstDay),
                        .dataFolder = folders.Path()});
  app::MarkedGifts gifts(session);
  std::printf("day things event wardrobe levels medals boxes gems tickets quests\n");
  std::string questsBefore;
  bool isWell = true;
  for (int i = 1; i <= days; ++i) {
    const Greeting greeting = BeGreeted(session, gifts);
    const Day day = PlayDay(session, gifts, seconds);
    const std::string quests = TellQuests();
    const bool isSame = !quests.empty() && quests == std::exchange(questsBefore, quests);
    std::printf(
        "%3d %6d %5d %8d %6d %6s %5d %4d %7d %s of%s; %s, event %s with %d earned; greeted for %.0f s "
        "by%s%s%s%s%s\n",
        i, day.things, day.eventThings, day.wardrobe, day.levels, Fact("medals").c_str(), day.boxes, day.gems,
        day.tickets, Fact("quests").c_str(), quests.c_str(), Fact("scene").c_str(), Fact("event").c_str(),
        game::LiveEventManager::Instance().LifeTimeMoneyAmount(), greeting.seconds,
        greeting.popups.empty() ? " nothing" : greeting.popups.c_str(),
        day.laterPopups.empty() ? "" : ", then by", day.laterPopups.c_str(), day.IsGood() ? "" : "; NOTHING",
        isSame ? "; THE SAME QUESTS" : "");
    std::fflush(stdout);
    isWell = isWell && day.IsGood() && !isSame && greeting.IsShort();
    session.Restart(kDay - seconds);
  }
  std::printf("%d gifts behind red marks\n", gifts.TakenNum());
  for (const std::string& fault : gifts.Broken()) std::printf("a red mark lied: %s\n", fault.c_str());
  return isWell && gifts.Broken().empty();
}

}  // namespace

int main(int count, char** words) {
  return app::RunTrial(kUsage, [&] {
    return Play(count > 1 ? std::stoi(words[1]) : 30, count > 2 ? std::stoull(words[2]) : 1,
                count > 3 ? words[3] : "2026-03-02", (count > 4 ? std::stod(words[4]) : 40) * kMinute);
  });
}
