// Reads and writes what the game does, beside a library that everybody knows.

#include <benchmark/benchmark.h>

#include <nlohmann/json.hpp>

#include "engine/base/Json.h"
#include "engine/base/Text.h"

namespace {

using engine::Value;

// A save of some months: masked numbers, a few texts, containers as texts.
std::string MakeSave() {
  Value::Map save;
  for (int i = 0; i < 900; ++i) {
    const std::string name = engine::Format("Upgrade_{0}_Level", i * 37 % 1000);
    const int offset = i * 7919 % 9998 + 1;
    save["_" + name] = i % 9 == 0 ? Value(i * 0.37 + offset) : Value(int64_t{i} * 131 + offset);
    save["__" + name] = i % 9 == 0 ? Value(static_cast<double>(offset)) : Value(int64_t{offset});
  }
  for (int i = 0; i < 200; ++i) {
    Value::List keys;
    for (int item = 0; item < 12; ++item) keys.push_back(engine::Format("Item{0}", item * i));
    save[engine::Format("_Container{0}", i)] =
        engine::WriteJson(Value::Map{{"keys", keys}, {"values", keys}});
  }
  return engine::WriteJson(save);
}

Value MakeNested(int levels) {
  if (levels == 0) return Value::List{1, 2.5, "three", true, nullptr, "and a sentence of a usual length"};
  return Value::Map{{"name", engine::Format("Level {0}", levels)},
                    {"position", Value::List{levels * 0.1, levels * 1.5, -3.25}},
                    {"first", MakeNested(levels - 1)},
                    {"second", MakeNested(levels - 1)}};
}

const std::string& Text(int which) {
  static const std::string texts[] = {MakeSave(), engine::WriteJson(MakeNested(13))};
  return texts[which];
}

void Count(benchmark::State& state, const std::string& text) {
  state.SetBytesProcessed(static_cast<int64_t>(state.iterations() * text.size()));
  state.SetLabel(engine::Format("{0:N0} kB", text.size() / 1000));
}

void ReadOurs(benchmark::State& state, int which) {
  for (auto _ : state) benchmark::DoNotOptimize(engine::ReadJson(Text(which)));
  Count(state, Text(which));
}
void ReadTheirs(benchmark::State& state, int which) {
  for (auto _ : state) benchmark::DoNotOptimize(nlohmann::json::parse(Text(which)));
  Count(state, Text(which));
}
void WriteOurs(benchmark::State& state, int which) {
  const auto value = engine::ReadJson(Text(which));
  for (auto _ : state) benchmark::DoNotOptimize(engine::WriteJson(*value));
  Count(state, Text(which));
}
void WriteTheirs(benchmark::State& state, int which) {
  const auto value = nlohmann::json::parse(Text(which));
  for (auto _ : state) benchmark::DoNotOptimize(value.dump());
  Count(state, Text(which));
}

BENCHMARK_CAPTURE(ReadOurs, save, 0);
BENCHMARK_CAPTURE(ReadTheirs, save, 0);
BENCHMARK_CAPTURE(WriteOurs, save, 0);
BENCHMARK_CAPTURE(WriteTheirs, save, 0);
BENCHMARK_CAPTURE(ReadOurs, nested, 1);
BENCHMARK_CAPTURE(ReadTheirs, nested, 1);
BENCHMARK_CAPTURE(WriteOurs, nested, 1);
BENCHMARK_CAPTURE(WriteTheirs, nested, 1);

}  // namespace

BENCHMARK_MAIN();
