/*
 * Plays a worker's wave and poses. Say shows the bubble for kSeconds, with the wave first and a
 * pose after it, while PassTheTime strikes a pose now and then. Both keep the pose in pose_, by
 * which GoToWork can break it off.
 */
#include "game/store/people/Greeting.h"

#include "engine/base/Random.h"
#include "game/texts/LocalizationHelperBase.h"

namespace game {
namespace {

const engine::Registered<Greeting> registeredGreeting;

constexpr float kWaveSeconds = 1.1f;

}  // namespace

void Greeting::Say(const std::string& name) {
  text->Text = LocalizationHelperBase::FormatText("Worker_Hello", name);
  StartTask(Show());
}

engine::FrameTask Greeting::Show() {
  bubble->SetActive(true);
  _animator->SetTrigger("Wave");
  co_await engine::Seconds(kWaveSeconds);
  // The pose gets what the wave leaves, 2.6 - 1.1 = 1.5 seconds, and so ends together with the
  // bubble.
  StartTask(pose_, StrikePose(kSeconds - kWaveSeconds));
  co_await engine::Seconds(kSeconds - kWaveSeconds);
  bubble->SetActive(false);
}

engine::FrameTask Greeting::StrikePose(float seconds) {
  _animator->SetInt("PoseIndex", Pose);
  co_await engine::Seconds(seconds);
  _animator->SetInt("PoseIndex", 0);
}

void Greeting::PassTheTime() {
  constexpr int kSeldom = 16;
  // About one call in 16 starts a pose, and none while another is running.
  if (!pose_ && engine::Random::Aside().Range(0, kSeldom) == 0)
    StartTask(pose_, StrikePose(kWaveSeconds * 2));
}

void Greeting::GoToWork() {
  StopTask(pose_);
  // A stopped task doesn't reach its own reset, so the pose is put back here.
  _animator->SetInt("PoseIndex", 0);
}

}  // namespace game
