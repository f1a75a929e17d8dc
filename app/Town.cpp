// Lets the bot play through the whole town from a new save, and tells how each store went.

#include <sys/mman.h>

#include <algorithm>
#include <array>
#include <cstdio>
#include <cstring>
#include <span>
#include <string>
#include <vector>

#include "app/session/Playthrough.h"
#include "app/session/RewardWorth.h"
#include "app/session/Trial.h"
#include "engine/base/Enumeration.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/scene/Facts.h"
#include "game/automation/AutoPlaySetting.h"
#include "game/growth/StoreConfigTable.h"

namespace {

using app::Playthrough;
using game::MapName;

constexpr const char* kUsage =
    "town [SEED [LAST_SEED]]\n"
    "Plays from a new save until everything in the last store is bought, and tells each purchase.\n"
    "With a last seed it plays all of them, and sums them up in a table. Another one tells for how many\n"
    "minutes each store would have to sell to bring as much as each reward in cash.\n"
    "It ends with 1 when anything was wrong in one.\n";
constexpr int kFramesASecond = 20;
constexpr double kBetweenLooks = 5;
constexpr double kLongestStay = 90 * 60;  // in a store; whoever is there longer doesn't get on
constexpr double kLongestGap = 180;       // without a new thing, for somebody who shall stay

// How a store went; in memory that the processes share.
struct Stay {
  MapName store;
  double minutes;     // until all was bought
  double longestGap;  // without a new thing
  double gapOfBeginning;
  double earlyThings;
  double lateThings;
  double gapWithUpgrades;  // in ten minutes
  double gapOfRush;        // in five, with upgrades
  double earlyUpgrades;
  double lateUpgrades;
  double longestWait;
  app::RewardWorth::Look midway;  // in time
  app::RewardWorth::Look atTheEnd;
  std::array<char, 240> fault;
};

constexpr size_t kMostStores = 12;
struct Journey {
  std::array<Stay, kMostStores> stays;
  size_t stayNum;
  bool isWhole;
};

void KeepFault(Stay& stay, const std::string& fault) {
  std::strncpy(stay.fault.data(), fault.c_str(), stay.fault.size() - 1);
}

// Until the bot has bought all there is, and has driven on unless it is the last store. Tells whether it got
// that far.
bool PlayStore(app::Session& session, MapName store, bool isLast, bool tellsAll, Stay& stay) {
  const engine::LogCapture log;
  Playthrough game(session, kFramesASecond);
  const app::RewardWorth rewards;
  std::vector<app::RewardWorth::Look> looks(1);
  const auto isHere = [&] { return engine::Facts::Get("scene") == engine::EnumText(store); };
  const auto isComplete = [&] { return game.IsWhole(); };
  while (isHere() && game.Now() < kLongestStay && !(isLast && isComplete())) {
    using Travel = game::AutoPlaySetting::MapTravelIntention;
    game::AutoPlaySetting::Instance().mapTravelSetting = isComplete() ? Travel::GoToNewestMap : Travel::None;
    game.Run(kBetweenLooks);
    if (!isComplete()) looks.push_back(rewards.Now());  // from then on they are those of the next store
  }

  constexpr double kBeginning = 10 * 60;
  using enum Playthrough::Kind;
  stay = {.store = store,
          .minutes = game.TimeOfLastNode() / 60,
          .longestGap = game.LongestGap(kLongestStay),
          .gapOfBeginning = game.LongestGap(kBeginning),
          .earlyThings = 1.0 * game.CountOf(Thing, 0, kBeginning),
          .lateThings = 1.0 * game.CountOf(Thing, kBeginning, kLongestStay),
          .gapWithUpgrades = game.LongestGapWithUpgrades(kBeginning),
          .gapOfRush = game.LongestGapWithUpgrades(kBeginning / 2),
          .earlyUpgrades = 1.0 * game.CountOf(Upgrade, 0, kBeginning),
          .lateUpgrades = 1.0 * game.CountOf(Upgrade, kBeginning, kLongestStay),
          .longestWait = game.LongestWait(),
          .midway = looks[looks.size() / 2],
          .atTheEnd = looks.back(),
          .fault = {}};
  const std::string errors = log.Faults();
  KeepFault(stay, game.Stuck() + (errors.empty() ? "" : " log: " + errors));
  if (tellsAll) {
    std::printf("\n%s\n", engine::EnumText(store).c_str());
    game.Tell();
    std::printf("%s\n", game.Summary().c_str());
  }
  return game.Now() < kLongestStay;
}

void Play(uint64_t seed, bool tellsAll, Journey& journey) {
  const engine::ScratchFolders folders;
  app::Session session({.isHeadless = true, .seed = seed, .dataFolder = folders.Path()});
  session.Run(1);
  const std::vector<MapName> stores = game::StoreConfigTable::Instance().AvailableStores();
  for (const MapName store : stores) {
    // On the way the bot drives through the town, which is no store.
    constexpr double kLongestWay = 300;
    for (double time = 0; engine::Facts::Get("scene") != engine::EnumText(store); time += 1) {
      if (time > kLongestWay) return;
      session.Run(1);
    }
    Stay& stay = journey.stays[journey.stayNum++];
    if (!PlayStore(session, store, store == stores.back(), tellsAll, stay)) return;
  }
  journey.isWhole = true;
}

bool IsWell(const Journey& journey) {
  const auto isWell = [](const Stay& stay) { return stay.fault[0] == 0; };
  return journey.isWhole && std::ranges::all_of(std::span(journey.stays).first(journey.stayNum), isWell);
}

// Of all seeds the middle one and the greatest, or the middle one alone.
struct Column {
  const char* title;
  double Stay::*figure;
  bool hasGreatest;
};
constexpr Column kColumns[]{
    {"minutes", &Stay::minutes, true},          {"no thing s", &Stay::longestGap, true},
    {"in 10 min", &Stay::gapOfBeginning, true}, {"things", &Stay::earlyThings, false},
    {"later", &Stay::lateThings, false},        {"nothing at all", &Stay::gapWithUpgrades, true},
    {"in 5 min", &Stay::gapOfRush, true},       {"upgrades", &Stay::earlyUpgrades, false},
    {"later", &Stay::lateUpgrades, false},      {"customer s", &Stay::longestWait, true},
};

double Median(std::vector<double> values) {
  std::ranges::sort(values);
  return values[values.size() / 2];
}

void TellRow(std::span<const Stay> stays) {
  const auto isQuick = [](const Stay& stay) { return stay.longestGap < kLongestGap; };
  std::printf("%-22s %5zu %7d", engine::EnumText(stays[0].store).c_str(), stays.size(),
              static_cast<int>(std::ranges::count_if(stays, isQuick)));
  for (const Column& column : kColumns) {
    std::vector<double> values;
    for (const Stay& stay : stays) values.push_back(stay.*column.figure);
    std::ranges::sort(values);
    std::printf("%9.0f", values[values.size() / 2]);
    if (column.hasGreatest) std::printf(" %5.0f", values.back());
  }
  std::printf("\n");
}

// Calls `tell` with how each store went for everybody who got there.
template <class Tell>
void ForEachStore(std::span<const Journey> journeys, Tell tell) {
  for (size_t i = 0; i < kMostStores; ++i) {
    std::vector<Stay> stays;
    for (const Journey& journey : journeys) {
      if (i < journey.stayNum) stays.push_back(journey.stays[i]);
    }
    if (stays.empty()) return;
    tell(std::span<const Stay>(stays));
  }
}

void TellTable(std::span<const Journey> journeys) {
  std::printf(
      "median and greatest: until all is bought; the longest time without a new thing, ever and in the\n"
      "first ten minutes, and how many things came by then and later; the longest time without anything\n"
      "new, upgrades included, in the first ten and five minutes; the longest wait of a customer\n");
  std::printf("%-22s %5s %7s", "", "seeds", "< 3 min");
  for (const Column& column : kColumns) std::printf("%*s", column.hasGreatest ? 15 : 9, column.title);
  std::printf("\n");
  ForEachStore(journeys, &TellRow);
}

void TellRewards(std::span<const Stay> stays, const char* moment, app::RewardWorth::Look Stay::*look) {
  const auto median = [&](auto figure) {
    std::vector<double> values;
    for (const Stay& stay : stays) values.push_back(figure(stay.*look));
    return Median(std::move(values));
  };
  std::printf("%-22s %-7s %9.0f", engine::EnumText(stays[0].store).c_str(), moment,
              median([](const app::RewardWorth::Look& at) { return at.soldInAMinute; }));
  for (size_t i = 0; i < app::RewardWorth::Sources().size(); ++i) {
    std::printf("%8.2f", median([i](const app::RewardWorth::Look& at) { return at.minutes[i]; }));
  }
  std::printf("\n");
}

void TellRewards(std::span<const Journey> journeys) {
  std::printf(
      "\nfor how many minutes the store would have to sell to bring as much as each reward in cash\n");
  std::printf("%-22s %-7s %9s", "", "", "a minute");
  for (const app::RewardWorth::Source& source : app::RewardWorth::Sources()) std::printf("%8s", source.name);
  std::printf("\n");
  ForEachStore(journeys, [](std::span<const Stay> stays) {
    TellRewards(stays, "midway", &Stay::midway);
    TellRewards(stays, "the end", &Stay::atTheEnd);
  });
}

void TellFaults(uint64_t seed, const Journey& journey) {
  for (const Stay& stay : std::span(journey.stays).first(journey.stayNum)) {
    if (stay.fault[0] == 0) continue;
    std::printf("seed %d, %s: %s\n", static_cast<int>(seed), engine::EnumText(stay.store).c_str(),
                stay.fault.data());
  }
  if (!journey.isWhole) {
    std::printf("seed %d: came no further than store %zu\n", static_cast<int>(seed), journey.stayNum);
  }
  std::fflush(stdout);
}

void PlayAll(uint64_t first, std::span<Journey> journeys) {
  const auto play = [=](uint64_t seed) {
    Play(seed, false, journeys[seed - first]);
    return true;
  };
  const auto tell = [=](uint64_t seed) { TellFaults(seed, journeys[seed - first]); };
  app::PlaySeeds(first, first + journeys.size() - 1, play, tell);
}

// What the processes write, and this one reads.
std::span<Journey> SharedJourneys(size_t num) {
  void* memory =
      mmap(nullptr, num * sizeof(Journey), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  if (memory == MAP_FAILED) throw std::runtime_error("no memory to share");
  return {static_cast<Journey*>(memory), num};
}

}  // namespace

int main(int count, char** words) {
  return app::RunTrial(kUsage, [&] {
    const uint64_t first = count > 1 ? std::stoull(words[1]) : 1;
    const uint64_t last = count > 2 ? std::stoull(words[2]) : first;
    if (last < first) throw std::invalid_argument("no seeds");
    const std::span<Journey> journeys = SharedJourneys(last - first + 1);
    if (count > 2) {
      PlayAll(first, journeys);
    } else {
      Play(first, true, journeys[0]);
      TellFaults(first, journeys[0]);
    }
    TellTable(journeys);
    TellRewards(journeys);
    return std::ranges::all_of(journeys, IsWell);
  });
}
