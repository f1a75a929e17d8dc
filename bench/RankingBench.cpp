// What rankings cost: the proof of a score that is sent every ten minutes, computed from the first day on and
// continued from the last one; and the frames in which a ranking of 400 players is scrolled through, beside
// those in which it stands still.

#include <benchmark/benchmark.h>

#include <filesystem>

#include "app/session/Session.h"
#include "bench/BusyTime.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Frame.h"
#include "engine/ui/LongList.h"
#include "engine/ui/ScrollView.h"
#include "game/popups/UIManager.h"
#include "game/rankings/LeaderboardCell.h"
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

// Over the running store, without drawing, but with all letters in their places. "longest" is the worst
// frame.
void FrameOfTheRanking(benchmark::State& state, float cellsAFrame) {
  constexpr int kPlayers = 400;
  const auto folder = std::filesystem::temp_directory_path() / "pebbleford-ranking-bench";
  std::filesystem::remove_all(folder);
  app::Session session({.isHeadless = true, .seed = 1, .dataFolder = folder});
  session.Run(5);
  game::UIManager::Instance()->ShowRemotePopup(engine::Blueprint::GetTemplate("diner/ranking"));
  session.Run(2);
  auto* list = engine::SceneObject::FindByName("Ranking/Content/Rows/List")->Find<engine::LongList>();
  list->Show(kPlayers, [](engine::SceneObject& cell, size_t place) {
    const int rank = static_cast<int>(place) + 1;
    cell.Find<game::RankingRow>()->UpdateItemData({.rank = rank,
                                                   .score = 1'000'000 / rank,
                                                   .playerName = "Neighbour " + std::to_string(rank),
                                                   .hatId = rank % 33});
    for (auto* label : cell.FindAll<engine::Label>()) label->TextRegion();
  });
  auto* view = list->Owner().Parent()->Find<engine::ScrollView>();
  engine::Frame::SetWatched(true);
  session.Run(1);
  double longest = 0;
  float position = 1;
  for (auto _ : state) {
    const double begin = BusyMilliseconds();
    position -= cellsAFrame / kPlayers;
    if (position < 0) position = 1;
    if (cellsAFrame > 0) view->SetPosition({0, position});
    session.RunFrame();
    longest = std::max(longest, BusyMilliseconds() - begin);
  }
  state.counters["longest_ms"] = longest;
  state.counters["cells"] = static_cast<double>(list->CountCells());
}
BENCHMARK_CAPTURE(FrameOfTheRanking, AtRest, 0.0f)->Iterations(1200)->Unit(benchmark::kMicrosecond);
BENCHMARK_CAPTURE(FrameOfTheRanking, Scrolled, 0.5f)->Iterations(1200)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
