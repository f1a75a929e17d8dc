// How long the player waits: from the start of the program until the loading screen is gone, in real time and
// with sixty frames a second. The first run of all finds no save, the others that of the one before.

#include <benchmark/benchmark.h>

#include <filesystem>
#include <thread>

#include "app/session/Session.h"
#include "engine/scene/Facts.h"
#include "engine/scene/Frame.h"

namespace {

using Clock = std::chrono::steady_clock;

void StartToStore(benchmark::State& state) {
  const std::string folder = (std::filesystem::temp_directory_path() / "pebbleford-start-bench").string();
  if (state.range(0)) std::filesystem::remove_all(folder);
  for (auto _ : state) {
    const auto start = Clock::now();
    app::Session session({.isHeadless = true, .dataFolder = folder});
    engine::Frame::SetWatched(true);
    for (auto last = Clock::now(); engine::Facts::Get("loading") != "no";) {
      std::this_thread::sleep_until(last + std::chrono::microseconds(16667));
      const auto now = Clock::now();
      session.RunFrame(std::chrono::duration<double>(now - last).count());
      last = now;
    }
    state.SetIterationTime(std::chrono::duration<double>(Clock::now() - start).count());
  }
}
BENCHMARK(StartToStore)
    ->ArgName("first")
    ->Arg(1)
    ->Arg(0)
    ->Iterations(1)
    ->UseManualTime()
    ->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
