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
    "With a last seed it plays all of them, and sums them up in a table.\n"
    "It ends with 1 when anything was wrong in one.\n";
constexpr int kFramesASecond = 20;
constexpr double kBetweenLooks = 5;
constexpr double kLongestStay = 90 * 60;  // in a store; whoever is there longer doesn't get on

// How a store went; in memory that the processes share.
struct Stay {
  MapName store;
  double minutes;
  double firstPurchase;
  double gapOfBeginning;
  double longestGap;
  double longestWait;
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
  const auto isHere = [&] { return engine::Facts::Get("scene") == engine::EnumText(store); };
  const auto isComplete = [&] { return game.BoughtNodeNum() >= Playthrough::NodeNum(); };
  while (isHere() && game.Now() < kLongestStay && !(isLast && isComplete())) {
    using Travel = game::AutoPlaySetting::MapTravelIntention;
    game::AutoPlaySetting::Instance().mapTravelSetting = isComplete() ? Travel::GoToNewestMap : Travel::None;
    game.Run(kBetweenLooks);
  }

  constexpr double kBeginning = 10 * 60;
  stay = {.store = store,
          .minutes = game.Now() / 60,
          .firstPurchase = game.FirstPurchase(),
          .gapOfBeginning = game.LongestGap(kBeginning),
          .longestGap = game.LongestGap(kLongestStay),
          .longestWait = game.LongestWait(),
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

// The middle one of all seeds, and the greatest.
void TellColumn(std::vector<double> values) {
  std::ranges::sort(values);
  std::printf("  %6.0f %6.0f", values[values.size() / 2], values.back());
}

void TellTable(std::span<const Journey> journeys) {
  std::printf("%-24s %5s  %13s  %13s  %13s  %13s  %13s\n", "median and greatest", "seeds", "minutes",
              "first thing s", "gap in 10 min", "longest gap", "longest wait");
  for (size_t i = 0; i < kMostStores; ++i) {
    std::vector<Stay> stays;
    for (const Journey& journey : journeys) {
      if (i < journey.stayNum) stays.push_back(journey.stays[i]);
    }
    if (stays.empty()) return;
    std::printf("%-24s %5zu", engine::EnumText(stays[0].store).c_str(), stays.size());
    for (double Stay::*figure : {&Stay::minutes, &Stay::firstPurchase, &Stay::gapOfBeginning,
                                 &Stay::longestGap, &Stay::longestWait}) {
      std::vector<double> values;
      for (const Stay& stay : stays) values.push_back(stay.*figure);
      TellColumn(std::move(values));
    }
    std::printf("\n");
  }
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
    return std::ranges::all_of(journeys, IsWell);
  });
}
