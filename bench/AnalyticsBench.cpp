// What it costs to log an event, beside a plain map that is filled with the same fields, and what a post and
// a write to the disk take.

#include <benchmark/benchmark.h>

#include <filesystem>

#include "analytics/Advanced.h"
#include "analytics/LogQueue.h"
#include "analytics/Start.h"
#include "core/JsonAuthority.h"
#include "engine/base/Folders.h"
#include "engine/net/Reachability.h"
#include "engine/scene/Frame.h"
#include "engine/scene/World.h"

namespace {

using analytics::ZephraCloud;
using engine::Value;

// Runs beside nobody: logs stay in the queue until a measurement takes them out.
void Launch() {
  static const bool isLaunched = [] {
    engine::Folders::SetRoot(std::filesystem::temp_directory_path() / "pebbleford-bench");
    engine::SetReachability(engine::Reachability::None);
    framework::Boot boot;
    analytics::AddTo(boot);
    boot.Run();
    engine::Frame::Run(0.01);
    engine::World::NotifyFocus(true);
    ZephraCloud::Current()->m_LogQueueCapacity = 0;
    ZephraCloud::Advanced::ManualInitialize();
    return true;
  }();
  benchmark::DoNotOptimize(isLaunched);
}

analytics::EventBuilder MakeEvent() {
  return analytics::EventBuilder("Interact_With_Menu",
                                 {{"state", "show"}, {"type", "mainmenu"}, {"player_choice", "open_shop"}});
}

constexpr int kEvents = 1000;

void LogEvent(benchmark::State& state) {
  Launch();
  ZephraCloud::Dimensions().Set("newest_store", "bakery");
  int count = 0;
  for (auto _ : state) {
    ZephraCloud::LogEvent("Interact_With_Menu",
                          {{"state", "show"}, {"type", "mainmenu"}, {"player_choice", "open_shop"}});
    if (++count % kEvents != 0) continue;
    state.PauseTiming();
    ZephraCloud::Advanced::SendLogsToDisk();
    ZephraCloud::Advanced::ClearDataOnDisk();
    state.ResumeTiming();
  }
}
BENCHMARK(LogEvent);

void FillPlainMap(benchmark::State& state) {
  Launch();
  const Value::Map fields = analytics::Schema::MakeEvent(MakeEvent(), 1).Join();
  std::vector<Value::Map> filled;
  for (auto _ : state) {
    Value::Map map;
    for (const auto& [key, value] : fields) map[key] = value;
    filled.push_back(std::move(map));
    if (filled.size() % kEvents != 0) continue;
    state.PauseTiming();
    filled.clear();
    state.ResumeTiming();
  }
}
BENCHMARK(FillPlainMap);

// What a post has to do on the main thread, for as many logs as make the queue full.
void WriteBatch(benchmark::State& state) {
  Launch();
  const Value::List logs(7, Value(analytics::Schema::MakeEvent(MakeEvent(), 1).Join()));
  for (auto _ : state) {
    benchmark::DoNotOptimize(core::JsonAuthority::Write(Value::Map{{"data", logs}}, false));
  }
}
BENCHMARK(WriteBatch);

void SpillToDisk(benchmark::State& state) {
  Launch();
  for (auto _ : state) {
    state.PauseTiming();
    for (int i = 0; i < 7; ++i) MakeEvent().LogNow();
    state.ResumeTiming();
    ZephraCloud::Advanced::SendLogsToDisk();
  }
  ZephraCloud::Advanced::ClearDataOnDisk();
}
BENCHMARK(SpillToDisk);

}  // namespace

BENCHMARK_MAIN();
