#pragma once

#include "engine/base/Callback.h"
#include "engine/motion/Animator.h"
#include "engine/scene/FrameTask.h"

namespace game {

// Lets buttons and clips switch an animator, or play one of its states after a while.
// Nothing in the game uses it yet.
class AnimatorActivator : public engine::Component {
 public:
  engine::Ref<engine::Animator> animator;  // the one on the same object, where content names none
  std::string variableName;
  bool initValue = false;

  static auto Fields() {
    return engine::Fields<&AnimatorActivator::animator, &AnimatorActivator::variableName,
                          &AnimatorActivator::initValue>();
  }
  static engine::HandlerList Handlers() {
    return engine::Handlers<&AnimatorActivator::PlayAnimationAfterHalfSecond,
                            &AnimatorActivator::PlayAnimationAfterOneSecond>();
  }

  void SetBool(const std::string& name, bool booleanValue);
  bool curValue() const { return curValue_; }  // what was set last
  void PlayAnimationAfterHalfSecond(const std::string& state) { PlayLater(state, 0.5f); }
  void PlayAnimationAfterOneSecond(const std::string& state) { PlayLater(state, 1); }
  static engine::FrameTask DelayTigger(engine::Callback<> action, float delayTime);

  void OnStart() override;

 private:
  void PlayLater(const std::string& state, float seconds);

  bool curValue_ = false;
};

}  // namespace game
