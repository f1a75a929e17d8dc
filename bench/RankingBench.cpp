// What a score costs that is sent every ten minutes: its proof, computed from the first day on and continued
// from the last one.

#include <benchmark/benchmark.h>

#include "platform/ScoreProof.h"

namespace {

using platform::ScoreProof;

constexpr int64_t kStart = 1'700'000'000;
constexpr int64_t kStep = 300;

void ProveFromTheStart(benchmark::State& state) {
  const int64_t end = kStart + state.range(0) * 24 * 3600;
  for (auto _ : state) benchmark::DoNotOptimize(ScoreProof::Begin("device", kStart, kStep).ReachTo(end));
}
BENCHMARK(ProveFromTheStart)->ArgName("days")->Arg(7)->Arg(3 * 365)->Unit(benchmark::kMicrosecond);

void GoOnFromTheLastProof(benchmark::State& state) {
  int64_t end = kStart + state.range(0) * 24 * 3600;
  ScoreProof proof = ScoreProof::Begin("device", kStart, kStep);
  proof.ReachTo(end);
  for (auto _ : state) benchmark::DoNotOptimize(proof.ReachTo(end += 600));
}
BENCHMARK(GoOnFromTheLastProof)->ArgName("days")->Arg(7)->Arg(3 * 365)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
