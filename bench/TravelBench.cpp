// From a finished store into the town and back: the longest frame on the way, in processor time. A player
// feels every one that takes longer than 16 ms.

#include <benchmark/benchmark.h>

#include <filesystem>

#include "app/session/Session.h"
#include "app/session/StoreArrival.h"
#include "bench/BusyTime.h"
#include "engine/scene/Frame.h"
#include "game/stage/SceneLoader.h"

namespace {

void Travel(benchmark::State& state) {
  const std::string folder = (std::filesystem::temp_directory_path() / "pebbleford-travel-bench").string();
  std::filesystem::remove_all(folder);
  app::FinishStore(folder, static_cast<game::MapName>(state.range(0)));
  app::Session session({.isHeadless = true, .dataFolder = folder});
  session.Run(20);
  engine::Frame::SetWatched(true);
  const auto travel = [&](const std::string& time) {
    game::SceneLoader::Instance().LoadScene(game::LoadSceneType::Overworld, true);
    state.counters[time + " to town, ms"] = LongestFrame(session, 5);
    game::SceneLoader::Instance().LoadScene(game::LoadSceneType::CurrentMap, true);
    state.counters[time + " to store, ms"] = LongestFrame(session, 5);
  };
  for (auto _ : state) {
    travel("first");
    travel("second");
  }
}
BENCHMARK(Travel)->ArgName("store")->Arg(0)->Arg(1)->Arg(3)->Iterations(1)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
