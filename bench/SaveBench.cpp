// What it costs to read, set and write values in a save of some months, beside a database of the same values.

#include <benchmark/benchmark.h>
#include <sqlite3.h>

#include <filesystem>

#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Text.h"
#include "engine/scene/Frame.h"
#include "framework/Boot.h"
#include "framework/SaveDataHelper.h"

namespace {

using Clock = std::chrono::steady_clock;
using framework::SaveDataHelper;

// Store writes this many numbers and ReadNumber builds its keys from the same count, so each key
// it reads exists.
constexpr int kNumbers = 600;

// Map 3 gives "3_1" to "3_90".
std::vector<std::string> NodesOf(int map) {
  std::vector<std::string> nodes;
  for (int node = 1; node <= 90; ++node) nodes.push_back(engine::Format("{0}_{1}", map, node));
  return nodes;
}

// Numbers, texts, and for each of ten maps the unlocked nodes and the levels of its stations.
SaveDataHelper& Store() {
  // Filled at the first call only, after which all benchmarks here share the one store. A
  // benchmark therefore finds the values that earlier ones have set, and the filling is not timed
  // where Store is called before the loop.
  static SaveDataHelper& store = []() -> SaveDataHelper& {
    engine::Folders::SetRoot(std::filesystem::temp_directory_path() / "pebbleford-bench");
    framework::Boot().Run();
    engine::Frame::Run(0.01);
    SaveDataHelper& filled = SaveDataHelper::Instance();
    // Names the key before its first value is set below. SetSplitKey measures this key.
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
  // 37 and 600 have no common divisor, so the 600 keys all come up once, but out of order: 0, 37,
  // 74, and after 592 comes 29. They are made beforehand to keep the formatting out of the
  // measured time.
  for (int i = 0; i < kNumbers; ++i) keys.push_back(engine::Format("Upgrade_{0}_Level", i * 37 % kNumbers));
  size_t next = 0;
  for (auto _ : state) benchmark::DoNotOptimize(store.GetInt(keys[++next % keys.size()], 0));
}
BENCHMARK(ReadNumber);

// The key is not among those that Store sets, so this measures the way to the default value.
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
  // The number grows each time, so no iteration sets the value that the one before it left.
  for (auto _ : state) store.SetInt("Upgrade_7_Level", ++value);
}
BENCHMARK(SetNumber)->Iterations(100'000);

// How long the game stands still when cash and a price half paid have changed. That the disk is done before
// the next save is not counted: between two saves of a game lie seconds.
void SaveWhilePlaying(benchmark::State& state) {
  SaveDataHelper& store = Store();
  int money = 0;
  for (auto _ : state) {
    const auto start = Clock::now();
    store.SaveTogether([&] {
      store.SetInt("Upgrade_7_Level", ++money);
      store.SetInt("Upgrade_8_Level", money);
    });
    engine::Frame::Run(0.01);
    engine::Frame::Run(0.01);
    // With UseManualTime only this span counts: the change and two frames. SaveImmediate has to
    // stay below it, or its wait would be measured too.
    state.SetIterationTime(std::chrono::duration<double>(Clock::now() - start).count());
    store.SaveImmediate();
  }
  state.SetLabel(engine::Format("{0:N0} kB, two frames among it", store.ToSaveText().size() / 1000));
}
BENCHMARK(SaveWhilePlaying)->UseManualTime()->Iterations(500)->Unit(benchmark::kMillisecond);

// The same values, a row each, and the same change as one transaction.
void SaveWithSqlite(benchmark::State& state) {
  const std::string path = engine::Files::Join(engine::Folders::Data(), "bench.sqlite");
  // A database left by an earlier run already has the table, and CREATE TABLE would fail.
  engine::Files::Delete(path);
  sqlite3* database = nullptr;
  const auto run = [&](const std::string& sql) {
    // An error while the table is being filled marks the benchmark as failed and keeps its loop
    // from running.
    if (sqlite3_exec(database, sql.c_str(), nullptr, nullptr, nullptr) != SQLITE_OK) {
      state.SkipWithError(sqlite3_errmsg(database));
    }
  };
  sqlite3_open(path.c_str(), &database);
  // The argument is SQLite's level of synchronous. With a write-ahead log, 2 (FULL) flushes the
  // log at each commit, while 1 (NORMAL) leaves that to checkpoints.
  run("PRAGMA journal_mode = WAL; PRAGMA synchronous = " + std::to_string(state.range(0)));
  // The BEGIN at the end stays open until the COMMIT after the loop, so all rows go in as one
  // transaction instead of one each.
  run("CREATE TABLE save (key TEXT PRIMARY KEY, value); BEGIN");
  for (const std::string& key : Store().GetFullSaveData().Keys()) {
    run("INSERT INTO save VALUES ('" + key + "', '" + Store().GetString(key, "") + "')");
  }
  run("COMMIT");
  int money = 0;
  for (auto _ : state) {
    const std::string value = std::to_string(++money);
    // Both updates share one commit, as both SetInt calls in SaveWhilePlaying share one
    // SaveTogether. Two transactions would make level 2 flush twice.
    run("BEGIN; UPDATE save SET value = " + value +
        " WHERE key = 'Upgrade_7_Level'; UPDATE save SET value = " + value +
        " WHERE key = 'Upgrade_8_Level'; COMMIT");
  }
  sqlite3_close(database);
  state.SetLabel(state.range(0) == 2 ? "flushed to the disk" : "left to the system");
}
BENCHMARK(SaveWithSqlite)->Arg(2)->Arg(1)->Iterations(500)->Unit(benchmark::kMillisecond);

// Measures the very call that SaveWhilePlaying leaves out of its time.
void WriteAndWait(benchmark::State& state) {
  SaveDataHelper& store = Store();
  for (auto _ : state) store.SaveImmediate();
  state.SetLabel("as before a pause and after a purchase: flushed to the disk");
}
BENCHMARK(WriteAndWait)->Iterations(200)->Unit(benchmark::kMillisecond);

// Makes the text without saving it, to set beside WriteAndWait.
void MakeTextOfAll(benchmark::State& state) {
  const SaveDataHelper& store = Store();
  for (auto _ : state) benchmark::DoNotOptimize(store.ToSaveText());
  state.SetLabel("the part of it that keeps the processor busy");
}
BENCHMARK(MakeTextOfAll)->Unit(benchmark::kMillisecond);

void SetSplitKey(benchmark::State& state) {
  SaveDataHelper& store = Store();
  // Read once before the loop, so that only setting the 90 levels is timed.
  const auto levels = store.GetDictionary<std::string, int>("StackLevel", {});
  for (auto _ : state) store.SetDictionary("StackLevel", levels);
  state.SetLabel("a file of its own");
}
BENCHMARK(SetSplitKey)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
