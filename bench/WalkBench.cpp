#include <benchmark/benchmark.h>

#include "engine/base/Random.h"
#include "engine/scene/Frame.h"
#include "engine/scene/SceneObject.h"
#include "engine/walk/Agent.h"
#include "engine/walk/Area.h"
#include "engine/walk/Body.h"
#include "engine/walk/Ground.h"
#include "engine/walk/Mover.h"
#include "engine/walk/Wall.h"

// Whole frames without a picture: people and cars who walk from place to place between stations that watch
// for visitors.

namespace {

using namespace engine;

class Town {
 public:
  explicit Town(float size) : size_(size) {
    SceneObject::Create("ground").Add<Ground>([=](Ground& ground) { ground.Width = ground.Depth = size; });
  }
  ~Town() { Frame::End(); }

  // In rows, a lane of five units between them.
  void AddStations(int count) {
    const int columns = static_cast<int>(std::ceil(std::sqrt(count)));
    const float step = size_ / static_cast<float>(columns);
    for (int i = 0; i < count; ++i) {
      SceneObject& station = SceneObject::Create("station");
      station.SetPosition(
          {(i % columns + 0.5f) * step - size_ / 2, 0, (i / columns + 0.5f) * step - size_ / 2});
      station.Add<Wall>([](Wall& wall) { wall.Width = 4, wall.Depth = 2; });
      station.Add<Area>([](Area& area) { area.Width = 6, area.Depth = 4; });
    }
  }
  void AddWalkers(int count, float radius = 0.6f) {
    for (int i = 0; i < count; ++i) {
      SceneObject& walker = SceneObject::Create("walker");
      walker.SetPosition(ChoosePlace());
      walker.Add<Body>([=](Body& body) { body.Radius = radius; });
      walkers_.push_back(&walker.Add<Agent>([=](Agent& agent) {
        agent.Radius = radius;
        agent.AvoidancePriority = i % 100;
      }));
    }
  }
  void RunFrame() {
    for (Agent* walker : walkers_) {
      if (!walker->IsPathPending() && walker->Velocity() == glm::vec3(0))
        walker->SetDestination(ChoosePlace());
    }
    Frame::Run(1.0 / 60);
  }

 private:
  glm::vec3 ChoosePlace() {
    const float reach = size_ / 2 - 1;
    return {random_.Range(-reach, reach), 0, random_.Range(-reach, reach)};
  }

  float size_;
  Random random_{1};
  std::vector<Agent*> walkers_;
};

// The town grows with the number of those who walk in it.
void WalkersInAFrame(benchmark::State& state) {
  const int walkers = static_cast<int>(state.range(0));
  Town town(std::sqrt(25.0f * walkers));
  town.AddStations(walkers / 5);
  town.AddWalkers(walkers);
  for (int i = 0; i < 300; ++i) town.RunFrame();
  for (auto _ : state) town.RunFrame();
  state.SetComplexityN(walkers);
}
BENCHMARK(WalkersInAFrame)->Arg(20)->Arg(100)->Arg(500)->Complexity()->Unit(benchmark::kMicrosecond);

// 16 customers, 12 workers, 3 cars, 40 stations, and the player among them.
void FullStoreInAFrame(benchmark::State& state) {
  Town town(60);
  town.AddStations(40);
  town.AddWalkers(28);
  town.AddWalkers(3, 2);
  Mover& player = SceneObject::Create("player").Add<Mover>();
  player.Owner().Add<Body>();
  for (int i = 0; i < 300; ++i) town.RunFrame();
  for (auto _ : state) {
    town.RunFrame();
    player.Move({9, 0, 5});
  }
}
BENCHMARK(FullStoreInAFrame)->Unit(benchmark::kMicrosecond);

void VisitorsOf200Areas(benchmark::State& state) {
  Town town(112);
  town.AddStations(200);
  town.AddWalkers(static_cast<int>(state.range(0)));
  town.RunFrame();
  for (auto _ : state) Frame::On(FramePart::Physics)();
}
BENCHMARK(VisitorsOf200Areas)->Arg(20)->Arg(100)->Arg(500)->Unit(benchmark::kMicrosecond);

void MeshOfAStore(benchmark::State& state) {
  for (auto _ : state) {
    state.PauseTiming();
    auto town = std::make_unique<Town>(60.0f);
    town->AddStations(40);
    state.ResumeTiming();
    benchmark::DoNotOptimize(WalkMesh::Version());
    state.PauseTiming();
    town.reset();
    state.ResumeTiming();
  }
}
BENCHMARK(MeshOfAStore)->Unit(benchmark::kMillisecond);

void ObstacleSwitchedOnOrOff(benchmark::State& state) {
  Town town(60);
  town.AddStations(40);
  SceneObject& car = SceneObject::Create("car");
  car.SetPosition({7, 0, 7});
  Obstacle& obstacle = car.Add<Obstacle>([](Obstacle& shape) { shape.Width = 3, shape.Depth = 5; });
  for (auto _ : state) {
    obstacle.SetEnabled(!obstacle.IsEnabled());
    benchmark::DoNotOptimize(WalkMesh::Version());
  }
}
BENCHMARK(ObstacleSwitchedOnOrOff)->Unit(benchmark::kMillisecond);

}  // namespace

BENCHMARK_MAIN();
