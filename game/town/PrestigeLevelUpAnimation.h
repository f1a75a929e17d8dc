#pragma once

#include "engine/base/Callback.h"
#include "engine/motion/Animator.h"

namespace game {

// A part of what celebrates a store's new level. It is there only while it plays.
class PrestigeLevelUpAnimation : public engine::Component {
 public:
  enum class PrestigeLevelUpAnimObject { AnimPopup = 0, Background = 1 };

  engine::Ref<engine::Animator> animator;  // has the state "LevelUpAnim" or "BackgroundFadeIn"
  PrestigeLevelUpAnimObject obj = PrestigeLevelUpAnimObject::AnimPopup;

  static auto Fields() {
    return engine::Fields<&PrestigeLevelUpAnimation::animator, &PrestigeLevelUpAnimation::obj>();
  }
  static engine::HandlerList Handlers() { return engine::Handlers<&PrestigeLevelUpAnimation::OnAnimEnd>(); }

  void PlayAnim(engine::Callback<> callback = {});
  // Called by the motion.
  void OnAnimEnd();

 private:
  engine::Callback<> endCallback;
};

}  // namespace game
