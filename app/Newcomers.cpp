// Three people who have never played before.

#include <cstdio>
#include <string>

#include "app/session/EventArrival.h"
#include "app/session/Newcomer.h"
#include "app/session/StoreArrival.h"
#include "app/session/Trial.h"
#include "engine/base/Enumeration.h"
#include "engine/base/Folders.h"

namespace {

using app::Newcomer;

constexpr const char* kUsage =
    "newcomers [SEED [MINUTES [LAST_SEED [STORE]]]]\n"
    "Each plays that long, ten minutes by default. With a last seed it plays all of them, a line each. In\n"
    "another store than the first, such as 2 or an event's, they have bought all that those before it sell.\n"
    "It ends with 1 when one popup came right after another.\n";

bool Play(Newcomer::Kind kind, uint64_t seed, int minutes, const std::string& store, bool tellsAll) {
  const engine::ScratchFolders folders;
  const auto event = store.empty() ? std::nullopt : app::FindEventStart(store);
  if (!store.empty()) {
    app::ArriveAtStore(folders.Path(), event ? game::MapName::Map2_Bakery : app::FindStore(store));
  }
  app::Session session({.isHeadless = true, .seed = seed, .date = event, .dataFolder = folders.Path()});
  if (event) app::GoToEvent(session);
  Newcomer newcomer(session, kind, seed);
  const std::string name = engine::EnumText(kind);
  for (int minute = 1; minute <= minutes; ++minute) {
    newcomer.Run(60);
    if (tellsAll) std::printf("%-9s %2d min: %s\n", name.c_str(), minute, newcomer.Summary().c_str());
  }
  if (!tellsAll)
    std::printf("seed %3d, %s: %s\n", static_cast<int>(seed), name.c_str(), newcomer.Summary().c_str());
  std::printf("          %s\n", newcomer.Events().c_str());
  for (const std::string& pause : newcomer.Pauses()) {
    if (tellsAll) std::printf("          nothing new %s\n", pause.c_str());
  }
  std::fflush(stdout);
  return !newcomer.IsNagged();
}

}  // namespace

int main(int count, char** words) {
  return app::RunTrial(kUsage, [&] {
    const uint64_t first = count > 1 ? std::stoull(words[1]) : 1;
    const uint64_t last = count > 3 ? std::stoull(words[3]) : first;
    const int minutes = count > 2 ? std::stoi(words[2]) : 10;
    const std::string store = count > 4 ? words[4] : "";
    const auto playAll = [=](uint64_t seed) {
      bool isWell = true;
      for (const auto kind : {Newcomer::Kind::Runner, Newcomer::Kind::Reader, Newcomer::Kind::Stroller}) {
        isWell &= Play(kind, seed, minutes, store, first == last);
      }
      return isWell;
    };
    return first == last ? playAll(first) : app::PlaySeeds(first, last, playAll);
  });
}
