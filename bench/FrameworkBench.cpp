// What the framework's most frequent calls cost: events, services, cells of the configuration.

#include <benchmark/benchmark.h>

#include "framework/EventCenter.h"
#include "framework/FlightHelper.h"
#include "framework/Singleton.h"

namespace {

using framework::EventCenter;

struct OnVisitorEvent : framework::IEventWithData {
  int Change = 0;
};

struct Counter : framework::Singleton<Counter> {
  int count = 0;
  void OnVisitor(OnVisitorEvent& event) { count += event.Change; }
};

void PostEvent(benchmark::State& state) {
  for (int i = 0; i < state.range(0); ++i) {
    EventCenter::RegisterEvent<OnVisitorEvent, &Counter::OnVisitor>(&Counter::Instance());
  }
  for (auto _ : state) EventCenter::PostEvent(OnVisitorEvent{.Change = 1});
  for (int i = 0; i < state.range(0); ++i) {
    EventCenter::UnregisterEvent<OnVisitorEvent, &Counter::OnVisitor>(&Counter::Instance());
  }
}
BENCHMARK(PostEvent)->ArgName("listeners")->Arg(0)->Arg(1)->Arg(10);

void ReachService(benchmark::State& state) {
  for (auto _ : state) benchmark::DoNotOptimize(Counter::Instance().count);
}
BENCHMARK(ReachService);

void ReadCell(benchmark::State& state) {
  for (auto _ : state) {
    benchmark::DoNotOptimize(
        framework::FlightHelper::GetValue<int>("GameConfig", "interstitialWinInterval", "value"));
  }
}
BENCHMARK(ReadCell);

}  // namespace

BENCHMARK_MAIN();
