/*
 * Times frames of a walking simulation for growing numbers of walkers, and sets them beside the
 * same load on Detour's own crowd. Town fills the scene with ground, stations and agents; its
 * RunFrame hands a new goal to those who have stopped, then runs one frame. Other benchmarks time
 * a single step: the physics callbacks, the making of the walk mesh, or the switching of one
 * obstacle. Scene and mesh are reached through static calls, so each benchmark builds its own
 * town, whose destructor calls Frame::End.
 */
#include <DetourCrowd.h>
#include <benchmark/benchmark.h>

#include "engine/base/Random.h"
#include "engine/scene/Frame.h"
#include "engine/scene/SceneObject.h"
#include "engine/walk/Agent.h"
#include "engine/walk/Area.h"
#include "engine/walk/Body.h"
#include "engine/walk/Ground.h"
#include "engine/walk/Mover.h"
#include "engine/walk/WalkMesh.h"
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
    // Rounded up, so that the square of it holds them all: 40 stations get 7 columns, and on a
    // ground of 60 a step of about 8.57.
    const int columns = static_cast<int>(std::ceil(std::sqrt(count)));
    const float step = size_ / static_cast<float>(columns);
    for (int i = 0; i < count; ++i) {
      SceneObject& station = SceneObject::Create("station");
      // The half puts a station in the middle of its cell; taking off half the size centres the
      // grid on the origin. The first of 40 on a ground of 60 stands at about -25.7 in x and z.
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
        // Spread over 0 to 99, so that neighbours in the list differ. Walkers 0 and 100 share one,
        // and a second call begins at 0 again.
        agent.AvoidancePriority = i % 100;
      }));
    }
  }
  void RunFrame() {
    for (Agent* walker : walkers_) {
      // One whose path is still pending stands still too; without the first test it would get
      // another goal each frame.
      if (!walker->IsPathPending() && walker->Velocity() == glm::vec3(0))
        walker->SetDestination(ChoosePlace());
    }
    Frame::Run(1.0 / 60);
  }

 private:
  glm::vec3 ChoosePlace() {
    // One unit inside the border: -29 to 29 on a ground of 60. The place may lie within a station.
    const float reach = size_ / 2 - 1;
    return {random_.Range(-reach, reach), 0, random_.Range(-reach, reach)};
  }

  float size_;
  // Begins with the same 1 in each town, so that runs can be compared.
  Random random_{1};
  std::vector<Agent*> walkers_;
};

// The town grows with the number of those who walk in it.
void WalkersInAFrame(benchmark::State& state) {
  const int walkers = static_cast<int>(state.range(0));
  // 25 square units for each walker and one station for five of them, so the density stays the
  // same: 100 walkers get 50 by 50 and 20 stations.
  Town town(std::sqrt(25.0f * walkers));
  town.AddStations(walkers / 5);
  town.AddWalkers(walkers);
  // Five seconds of the town's time, not measured, so that the walkers are under way when the
  // timing begins.
  for (int i = 0; i < 300; ++i) town.RunFrame();
  for (auto _ : state) town.RunFrame();
  state.SetComplexityN(walkers);
}
BENCHMARK(WalkersInAFrame)->Arg(20)->Arg(100)->Arg(500)->Complexity()->Unit(benchmark::kMicrosecond);

// The crowd that comes with the walking library, on the same ground between the same stations.
class PackagedCrowd {
 public:
  PackagedCrowd(int count, float reach) : reach_(reach) {
    // The crowd wants a mesh it may change, but the query gives only a const one. It keeps the
    // pointer, so the mesh has to stay as it is while the crowd is in use.
    crowd_.init(count, 0.6f, const_cast<dtNavMesh*>(WalkMesh::Query().getAttachedNavMesh()));
    for (int i = 0; i < count; ++i) {
      dtCrowdAgentParams walker{};
      walker.radius = 0.6f;
      walker.height = 2;
      walker.maxAcceleration = 40;
      walker.maxSpeed = 9;
      walker.collisionQueryRange = 8;
      walker.pathOptimizationRange = 20;
      walker.separationWeight = 1;
      walker.updateFlags = DT_CROWD_ANTICIPATE_TURNS | DT_CROWD_OBSTACLE_AVOIDANCE | DT_CROWD_SEPARATION |
                           DT_CROWD_OPTIMIZE_VIS | DT_CROWD_OPTIMIZE_TOPO;
      const WalkMesh::Place place = ChoosePlace();
      crowd_.addAgent(&place.position.x, &walker);
    }
  }

  void RunFrame() {
    for (int i = 0; i < crowd_.getAgentCount(); ++i) {
      const dtCrowdAgent& walker = *crowd_.getAgent(i);
      const auto* now = reinterpret_cast<const glm::vec3*>(walker.npos);
      // A walker on its way keeps its goal until it is within one unit of it. Town's walkers get
      // theirs only when they stand.
      if (walker.targetState == DT_CROWDAGENT_TARGET_VALID &&
          glm::distance(*now, *reinterpret_cast<const glm::vec3*>(walker.targetPos)) > 1) {
        continue;
      }
      if (walker.targetState != DT_CROWDAGENT_TARGET_NONE &&
          walker.targetState != DT_CROWDAGENT_TARGET_VALID &&
          walker.targetState != DT_CROWDAGENT_TARGET_FAILED) {
        continue;  // its way is being looked for
      }
      // Reached also after a failed search, so that such a walker tries elsewhere.
      const WalkMesh::Place goal = ChoosePlace();
      crowd_.requestMoveTarget(i, goal.polygon, &goal.position.x);
    }
    crowd_.update(1.0f / 60, nullptr);
  }

 private:
  // Detour wants the polygon along with the point, so the place is taken from the mesh.
  WalkMesh::Place ChoosePlace() {
    return WalkMesh::Nearest({random_.Range(-reach_, reach_), 0, random_.Range(-reach_, reach_)});
  }

  float reach_;
  Random random_{1};
  dtCrowd crowd_;
};

// The town has no walkers here and runs only until its mesh is whole. After that only the crowd is
// updated, so its time leaves out the rest of the scene's frame, which WalkersInAFrame includes.
void PackagedCrowdInAFrame(benchmark::State& state) {
  const int walkers = static_cast<int>(state.range(0));
  const float size = std::sqrt(25.0f * walkers);
  Town town(size);
  town.AddStations(walkers / 5);
  while (!WalkMesh::IsWhole()) town.RunFrame();
  PackagedCrowd crowd(walkers, size / 2 - 1);
  for (int i = 0; i < 300; ++i) crowd.RunFrame();
  for (auto _ : state) crowd.RunFrame();
}
BENCHMARK(PackagedCrowdInAFrame)->Arg(20)->Arg(100)->Arg(500)->Unit(benchmark::kMicrosecond);

// 16 customers, 12 workers, 3 cars, 40 stations, and the player among them.
void FullStoreInAFrame(benchmark::State& state) {
  Town town(60);
  town.AddStations(40);
  // Customers and workers together; the cars follow with a radius of 2.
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
  // After one full frame only the callbacks of the physics part are called, without the rest of a
  // frame.
  for (auto _ : state) Frame::On(FramePart::Physics)();
}
BENCHMARK(VisitorsOf200Areas)->Arg(20)->Arg(100)->Arg(500)->Unit(benchmark::kMicrosecond);

void MeshOfAStore(benchmark::State& state) {
  for (auto _ : state) {
    state.PauseTiming();
    // A new town for each round, since a whole mesh leaves nothing to build. It is held by pointer
    // so that its end, too, falls into the pause.
    auto town = std::make_unique<Town>(60.0f);
    town->AddStations(40);
    state.ResumeTiming();
    while (!WalkMesh::IsWhole()) Frame::Run(0);
    state.PauseTiming();
    town.reset();
    state.ResumeTiming();
  }
}
BENCHMARK(MeshOfAStore)->Unit(benchmark::kMillisecond);

// Rounds switch by turns on and off, so the result is the mean of both, with the question for the
// version included.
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
