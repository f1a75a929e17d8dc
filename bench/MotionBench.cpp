/*
 * Measures how long one frame of animation takes for 20, 100 or 500 walkers. Each walker has a
 * Figure, which takes the poses and only stores them, and an Animator that plays the motion shared
 * by the whole crowd. An iteration moves the time on by a sixtieth of a second, sets a parameter
 * of one walker, then runs the animation part of the frame alone.
 */
#include <benchmark/benchmark.h>

#include "engine/motion/Animator.h"
#include "engine/scene/Frame.h"
#include "engine/scene/IPosable.h"
#include "engine/scene/Time.h"

// The animation part of a frame, with people who walk, carry and change their pace now and then.

namespace {

class Figure : public engine::Component, public engine::IPosable {
 public:
  // The index found here is also the place in poses_: "arm-left" gives 2. An unknown name gives
  // -1, which PosePart must not be given.
  int FindPart(std::string_view name) const override {
    const auto found = std::ranges::find(kParts, name);
    return found == kParts.end() ? -1 : static_cast<int>(found - kParts.begin());
  }
  void PosePart(int part, const engine::PartPose& pose) override { poses_[part] = pose; }

 private:
  static constexpr std::array<std::string_view, 6> kParts{"body",      "head",     "arm-left",
                                                          "arm-right", "leg-left", "leg-right"};
  std::array<engine::PartPose, 6> poses_;
};

void PoseWalkers(benchmark::State& state) {
  const auto motion = engine::Motion::Get("person");
  std::vector<engine::Animator*> animators;
  for (int i = 0; i < state.range(0); ++i) {
    engine::SceneObject& walker = engine::SceneObject::Create("walker");
    walker.Add<Figure>();
    animators.push_back(&walker.Add<engine::Animator>([&](auto& animator) { animator.Motion = motion; }));
    animators.back()->SetInt("MoveState", i % 4);
    animators.back()->SetBool("Holding", i % 3 == 0);
  }
  int pace = 0;
  for (auto _ : state) {
    engine::Time::Advance(1.0 / 60);
    ++pace;
    animators[pace % animators.size()]->SetInt("MoveState", pace % 4);
    engine::Frame::On(engine::FramePart::Animation)();
  }
  // Counts walkers rather than frames, so that the rates of small and large crowds can be
  // compared.
  state.SetItemsProcessed(state.iterations() * state.range(0));
  engine::Frame::End();
}
BENCHMARK(PoseWalkers)->Arg(20)->Arg(100)->Arg(500)->Unit(benchmark::kMicrosecond);

}  // namespace

BENCHMARK_MAIN();
