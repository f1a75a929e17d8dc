#include <benchmark/benchmark.h>

#include "core/ActiveScene.h"
#include "core/performance/PerfGUI.h"
#include "core/performance/RuntimeSamplers.h"
#include "engine/scene/Frame.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"

// An empty frame, and the same with everything that is measured while the game runs.

namespace {

void RunFrames(benchmark::State& state, bool areSamplersOn) {
  core::ActiveScene::RegisterActiveSceneListener();
  engine::Scenes::SetActive(engine::Scenes::Add("empty"));
  if (areSamplersOn) core::RuntimeSamplers::Load();
  for (auto _ : state) engine::Frame::Run(1.0 / 60);
  engine::Frame::End();
}

void EmptyFrame(benchmark::State& state) {
  RunFrames(state, false);
}
BENCHMARK(EmptyFrame);

void FrameWithSamplers(benchmark::State& state) {
  RunFrames(state, true);
}
BENCHMARK(FrameWithSamplers);

// What shows such numbers over the game, while nobody looks at it.
void FrameWithHiddenOverlays(benchmark::State& state) {
  core::ActiveScene::RegisterActiveSceneListener();
  engine::Scenes::SetActive(engine::Scenes::Add("empty"));
  for (const auto type : {core::PerfGUI::SampleType::FPS, core::PerfGUI::SampleType::RAM}) {
    auto& overlay = engine::SceneObject::Create("Overlay").Add<core::PerfGUI>();
    overlay.Type = type;
    overlay.SetEnabled(false);
  }
  for (auto _ : state) engine::Frame::Run(1.0 / 60);
  engine::Frame::End();
}
BENCHMARK(FrameWithHiddenOverlays);

}  // namespace

BENCHMARK_MAIN();
