// What a frame of a store costs while goods fly in it: processor time, without drawing.

#include <benchmark/benchmark.h>

#include <filesystem>

#include "app/session/Session.h"
#include "game/stage/ResourceObjectPool.h"
#include "game/store/goods/ResourceItemTransformer.h"

namespace {

using engine::SceneObject;

constexpr int kCorn = 10;

// Sends goods to and fro above the floor, each anew as soon as it has landed.
class Juggler {
 public:
  explicit Juggler(int count) : host_(SceneObject::Create("Juggler").Add<game::ResourceItemTransformer>()) {
    host_.curve = {{0, 0}, {0.5f, 1}, {1, 0}};
    for (int i = 0; i < count; ++i) {
      SceneObject& slot = SceneObject::Create("Slot", &host_.Owner());
      slot.SetPosition({i % 10 - 5, 1, i / 10 - 5});
      game::ResourceObjectPool::Instance()->FetchObjectFromPool(
          kCorn, slot, {&host_, [this, &slot](SceneObject& corn) { Throw(corn, slot); }});
    }
  }

 private:
  void Throw(SceneObject& corn, SceneObject& slot) {
    corn.SetPosition(slot.Position() + glm::vec3(6, 1, 3));
    host_.StartTask(host_.MoveResourceItemToProcessor(
        &corn, &slot, kCorn, {&host_, [this, &slot](SceneObject& landed) { Throw(landed, slot); }}));
  }

  game::ResourceItemTransformer& host_;
};

void FrameWithGoodsInFlight(benchmark::State& state) {
  const std::string folder = std::filesystem::temp_directory_path() / "pebbleford-flight-bench";
  std::filesystem::remove_all(folder);
  app::Session session({.isHeadless = true, .seed = 1, .dataFolder = folder, .scene = "TryCarriers"});
  session.Run(20);
  const Juggler juggler(static_cast<int>(state.range(0)));
  session.Run(1);
  for (auto _ : state) session.RunFrame();
}
BENCHMARK(FrameWithGoodsInFlight)
    ->ArgName("goods")
    ->Arg(0)
    ->Arg(100)
    ->Arg(300)
    ->Iterations(1200)
    ->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
