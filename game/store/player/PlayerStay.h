#pragma once

#include "engine/scene/SceneObject.h"

namespace game {

class MainPlayerController;

// Whether the player has stopped somewhere for what is there. Whatever opens, takes or offers something where
// he stands asks here, and has a patience of its own.
class PlayerStay {
 public:
  explicit PlayerStay(const MainPlayerController& player) : player_(player) {}

  // For how long he has stood there for that: not for his cash, to pay, to look at something, or for what he
  // is nearer to.
  static double SecondsAt(const engine::SceneObject& thing);
  static bool IsForCash();
  // He has taken a step since. What comes up beside him leaves him alone until then.
  static bool HasSteppedSince(double time);

  void Update();

 private:
  const MainPlayerController& player_;
  glm::vec3 place_{0};
  engine::Ref<const engine::SceneObject> at_;  // where he trades
  double lastStep_ = 0;
  double since_ = 0;  // later than now while he looks at what he has bought
  int money_ = 0;
};

}  // namespace game
