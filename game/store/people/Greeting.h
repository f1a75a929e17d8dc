#pragma once

#include "engine/motion/Animator.h"
#include "engine/ui/Label.h"

namespace game {

// What somebody is like: he shows it when he says his name on his first day, and now and then while he has
// nothing to do.
class Greeting : public engine::Component {
 public:
  static constexpr float kSeconds = 2.6f;

  engine::Ref<engine::SceneObject> bubble;
  engine::Ref<engine::Label> text;
  engine::Ref<engine::Animator> _animator;  // has the trigger "Wave" and poses
  int Pose = 2;

  static auto Fields() {
    return engine::Fields<&Greeting::bubble, &Greeting::text, &Greeting::_animator, &Greeting::Pose>();
  }

  void Say(const std::string& name);
  // He has nothing to do, and says so often.
  void PassTheTime();
  void GoToWork();

 private:
  engine::FrameTask Show();
  engine::FrameTask StrikePose(float seconds);

  engine::TaskHandle pose_;
};

}  // namespace game
