// What it costs to read, set and write values in a save of some months.

#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/base/Folders.h"
#include "engine/base/Text.h"
#include "engine/scene/Frame.h"
#include "framework/Boot.h"
#include "framework/SaveDataHelper.h"

namespace {

using framework::SaveDataHelper;

constexpr int kNumbers = 600;

std::vector<std::string> NodesOf(int map) {
  std::vector<std::string> nodes;
  for (int node = 1; node <= 90; ++node) nodes.push_back(engine::Format("{0}_{1}", map, node));
  return nodes;
}

// Numbers, texts, and for each of ten maps the unlocked nodes and the levels of its stations.
SaveDataHelper& Store() {
  static SaveDataHelper& store = []() -> SaveDataHelper& {
    engine::Folders::SetRoot(std::filesystem::temp_directory_path() / "pebbleford-bench");
    framework::Boot().Run();
    engine::Frame::Run(0.01);
    SaveDataHelper& filled = SaveDataHelper::Instance();
    filled.InitSingleSaveKeys({"StackLevel"});
    for (int i = 0; i < kNumbers; ++i) filled.SetInt(engine::Format("Upgrade_{0}_Level", i), i * 131);
    for (int map = 1; map <= 10; ++map) {
      engine::OrderedMap<std::string, int> levels;
      for (const std::string& node : NodesOf(map)) levels[node] = map;
      filled.SetList(engine::Format("Unlocked{0}", map), NodesOf(map));
      filled.SetDictionary(engine::Format("Levels{0}", map), levels);
      if (map == 1) filled.SetDictionary("StackLevel", levels);
    }
    return filled;
  }();
  return store;
}

void ReadNumber(benchmark::State& state) {
  const SaveDataHelper& store = Store();
  std::vector<std::string> keys;
  for (int i = 0; i < kNumbers; ++i) keys.push_back(engine::Format("Upgrade_{0}_Level", i * 37 % kNumbers));
  size_t next = 0;
  for (auto _ : state) benchmark::DoNotOptimize(store.GetInt(keys[++next % keys.size()], 0));
}
BENCHMARK(ReadNumber);

void ReadMissingNumber(benchmark::State& state) {
  const SaveDataHelper& store = Store();
  for (auto _ : state) benchmark::DoNotOptimize(store.GetInt("NeverSet", 5));
}
BENCHMARK(ReadMissingNumber);

void ReadListOf90Texts(benchmark::State& state) {
  const SaveDataHelper& store = Store();
  for (auto _ : state) benchmark::DoNotOptimize(store.GetList<std::string>("Unlocked3", {}));
}
BENCHMARK(ReadListOf90Texts);

void SetNumber(benchmark::State& state) {
  SaveDataHelper& store = Store();
  int value = 0;
  for (auto _ : state) store.SetInt("Upgrade_7_Level", ++value);
}
BENCHMARK(SetNumber)->Iterations(100'000);

void WriteAll(benchmark::State& state) {
  SaveDataHelper& store = Store();
  for (auto _ : state) store.SaveImmediate();
  state.SetLabel(engine::Format("{0:N0} kB, flushed to the disk", store.ToSaveText().size() / 1000));
}
BENCHMARK(WriteAll)->Unit(benchmark::kMillisecond);

void MakeTextOfAll(benchmark::State& state) {
  const SaveDataHelper& store = Store();
  for (auto _ : state) benchmark::DoNotOptimize(store.ToSaveText());
  state.SetLabel("the part of it that keeps the processor busy");
}
BENCHMARK(MakeTextOfAll)->Unit(benchmark::kMillisecond);

void SetSplitKey(benchmark::State& state) {
  SaveDataHelper& store = Store();
  const auto levels = store.GetDictionary<std::string, int>("StackLevel", {});
  for (auto _ : state) store.SetDictionary("StackLevel", levels);
  state.SetLabel("a file of its own, flushed to the disk");
}
BENCHMARK(SetSplitKey)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
