// HashMap beside the standard library's map and an open-addressing one, all with the same hash.
// `HashMapBench --benchmark_filter=Hit/text` picks some of it; times are per entry.

#include <absl/container/flat_hash_map.h>
#include <benchmark/benchmark.h>
#include <malloc.h>

#include <algorithm>
#include <random>
#include <string>
#include <unordered_map>
#include <vector>

#include "core/HashMap.h"

namespace {

using benchmark::DoNotOptimize;
using benchmark::State;

template <class K>
struct Hash {
  size_t operator()(const K& key) const {
    return static_cast<uint32_t>(core::Comparator<K>::GetHashCode(key));
  }
};

template <class K>
struct Ours : core::HashMap<K, int64_t> {
  void Insert(const K& key) { this->Map(key, 1); }
  const int64_t* Look(const K& key) const { return this->FindRef(key); }
  void Erase(const K& key) { this->Unmap(key); }
  void Reserve(int count) { this->EnsureCapacity(count); }
  void Empty() { this->Clear(); }
};

template <class Map>
struct Standard : Map {
  using K = typename Map::key_type;
  void Insert(const K& key) { this->try_emplace(key, 1); }
  const int64_t* Look(const K& key) const {
    const auto found = this->find(key);
    return found == this->end() ? nullptr : &found->second;
  }
  void Erase(const K& key) { this->erase(key); }
  void Reserve(int count) { this->reserve(count); }
  void Empty() { this->clear(); }
};
template <class K>
using Std = Standard<std::unordered_map<K, int64_t, Hash<K>>>;
template <class K>
using Absl = Standard<absl::flat_hash_map<K, int64_t, Hash<K>>>;

// Different for every number, and without a pattern.
template <class K>
K MakeKey(uint64_t number) {
  number *= 0x9E3779B97F4A7C15u;
  number = (number ^ number >> 29) * 0xBF58476D1CE4E5B9u;
  number ^= number >> 32;
  if constexpr (std::same_as<K, std::string>) {
    return "item_" + std::to_string(number % 10'000'000'000);
  } else {
    return static_cast<K>(number);
  }
}

template <class K>
std::vector<K> MakeKeys(int first, int count) {
  std::vector<K> keys;
  for (int i = 1; i <= count; ++i) keys.push_back(MakeKey<K>(first + i));
  return keys;
}

template <class K>
std::vector<K> Shuffled(std::vector<K> keys) {
  std::shuffle(keys.begin(), keys.end(), std::mt19937(1));
  return keys;
}

constexpr int kOthers = 1'000'000'000;  // keys that no map holds start here

template <class Map>
void Fill(Map& map, const auto& keys) {
  for (const auto& key : keys) map.Insert(key);
}

template <class Map, class K>
void InsertGrowing(State& state) {
  const auto keys = MakeKeys<K>(0, state.range(0));
  for (auto _ : state) {
    Map map;
    Fill(map, keys);
    DoNotOptimize(map);
  }
}

template <class Map, class K>
void InsertReserved(State& state) {
  const auto keys = MakeKeys<K>(0, state.range(0));
  for (auto _ : state) {
    Map map;
    map.Reserve(state.range(0));
    Fill(map, keys);
    DoNotOptimize(map);
  }
}

template <class Map, class K>
void LookUp(State& state, const Map& map, const std::vector<K>& keys, int times) {
  for (auto _ : state) {
    for (const K& key : keys) {
      for (int i = 0; i < times; ++i) DoNotOptimize(map.Look(key));
    }
  }
}

template <class Map, class K>
void Hit(State& state) {
  const auto keys = MakeKeys<K>(0, state.range(0));
  Map map;
  Fill(map, keys);
  LookUp(state, map, Shuffled(keys), 1);
}

template <class Map, class K>
void HitTwice(State& state) {
  const auto keys = MakeKeys<K>(0, state.range(0));
  Map map;
  Fill(map, keys);
  LookUp(state, map, Shuffled(keys), 2);
}

template <class Map, class K>
void Miss(State& state) {
  Map map;
  Fill(map, MakeKeys<K>(0, state.range(0)));
  LookUp(state, map, MakeKeys<K>(kOthers, state.range(0)), 1);
}

// A map that has seen ten times its size come and go.
template <class Map, class K>
void Churn(Map& map, int count) {
  const auto keys = MakeKeys<K>(0, 11 * count);
  for (int i = 0; i < 11 * count; ++i) {
    if (i >= count) map.Erase(keys[i - count]);
    map.Insert(keys[i]);
  }
}

template <class Map, class K>
void HitChurned(State& state) {
  const int count = state.range(0);
  Map map;
  Churn<Map, K>(map, count);
  LookUp(state, map, Shuffled(MakeKeys<K>(10 * count, count)), 1);
}

template <class Map, class K>
void MissChurned(State& state) {
  Map map;
  Churn<Map, K>(map, state.range(0));
  LookUp(state, map, MakeKeys<K>(kOthers, state.range(0)), 1);
}

// Removes every key and puts another in its place, so the size stays.
template <class Map, class K>
void Replace(State& state) {
  const int count = state.range(0);
  auto in = Shuffled(MakeKeys<K>(0, count));
  auto out = MakeKeys<K>(count, count);
  Map map;
  Fill(map, in);
  for (auto _ : state) {
    for (int i = 0; i < count; ++i) {
      map.Erase(in[i]);
      map.Insert(out[i]);
    }
    std::swap(in, out);
  }
}

template <class Map, class K>
void Remove(State& state) {
  const auto keys = MakeKeys<K>(0, state.range(0));
  const auto order = Shuffled(keys);
  // Enough maps at once that starting and stopping the clock doesn't show.
  std::vector<Map> maps(std::max<size_t>(1, 10'000 / keys.size()));
  for (auto _ : state) {
    state.PauseTiming();
    for (Map& map : maps) Fill(map, keys);
    state.ResumeTiming();
    for (Map& map : maps) {
      for (const K& key : order) map.Erase(key);
    }
  }
  state.SetItemsProcessed(state.iterations() * maps.size() * keys.size());
}

template <class Map, class K>
void Walk(State& state) {
  Map map;
  Fill(map, MakeKeys<K>(0, state.range(0)));
  for (auto _ : state) {
    int64_t sum = 0;
    for (const auto& [key, value] : map) sum += value;
    DoNotOptimize(sum);
  }
}

template <class Map, class K>
void ClearAndRefill(State& state) {
  const auto keys = MakeKeys<K>(0, state.range(0));
  Map map;
  for (auto _ : state) {
    map.Empty();
    Fill(map, keys);
  }
}

void Register(const std::string& name, void (*run)(State&)) {
  const auto measured = [run](State& state) {
    run(state);
    if (state.items_processed() == 0) state.SetItemsProcessed(state.iterations() * state.range(0));
  };
  for (int count : {8, 57, 1'000, 100'000, 1'000'000}) {
    benchmark::RegisterBenchmark(name.c_str(), measured)->Arg(count);
  }
}

#define MEASURE(what)                                                 \
  Register(#what "/int/ours", what<Ours<int64_t>, int64_t>);          \
  Register(#what "/int/std", what<Std<int64_t>, int64_t>);            \
  Register(#what "/int/absl", what<Absl<int64_t>, int64_t>);          \
  Register(#what "/text/ours", what<Ours<std::string>, std::string>); \
  Register(#what "/text/std", what<Std<std::string>, std::string>);   \
  Register(#what "/text/absl", what<Absl<std::string>, std::string>)

}  // namespace

int main(int count, char** arguments) {
  // Large tables stay with the process: fresh pages cost more than any of the maps, and by chance only some
  // get them.
  mallopt(M_MMAP_THRESHOLD, 1 << 30);
  mallopt(M_TRIM_THRESHOLD, 1 << 30);

  MEASURE(InsertGrowing);
  MEASURE(InsertReserved);
  MEASURE(Hit);
  MEASURE(HitTwice);
  MEASURE(Miss);
  MEASURE(Remove);
  MEASURE(Replace);
  MEASURE(HitChurned);
  MEASURE(MissChurned);
  MEASURE(Walk);
  MEASURE(ClearAndRefill);
  benchmark::Initialize(&count, arguments);
  benchmark::RunSpecifiedBenchmarks();
}
