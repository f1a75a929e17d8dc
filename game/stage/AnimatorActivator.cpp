/*
 * Sets a named boolean on an animator at the start and plays a state after a delay. The last value
 * is remembered even where there is no animator.
 */
#include "game/stage/AnimatorActivator.h"

namespace game {
namespace {

const engine::Registered<AnimatorActivator> registeredAnimatorActivator;

}  // namespace

void AnimatorActivator::OnStart() {
  if (!animator) animator = Find<engine::Animator>();
  SetBool(variableName, initValue);
}

void AnimatorActivator::SetBool(const std::string& name, bool booleanValue) {
  curValue_ = booleanValue;
  if (animator) animator->SetBool(name, booleanValue);
}

void AnimatorActivator::PlayLater(const std::string& state, float seconds) {
  // Whether there is an animator is checked once the delay is over, as it may be gone by then.
  const engine::Callback<> play(this, [this, state] {
    if (animator) animator->Play(state);
  });
  StartTask(DelayTigger(play, seconds));
}

engine::FrameTask AnimatorActivator::DelayTigger(engine::Callback<> action, float delayTime) {
  co_await engine::Seconds(delayTime);
  action();
}

}  // namespace game
