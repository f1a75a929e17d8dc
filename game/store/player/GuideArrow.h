#pragma once

#include <string>

#include "engine/picture/Visual.h"

namespace game {

class Errands;
class MainPlayerController;

// The arrow at the player's feet that points to where he has to go next: to his errand, or to the pad that
// calls him, as long as that is out of sight. While he is on an errand the pad has no arrow of its own, for
// two of them contradict each other.
class GuideArrow {
 public:
  GuideArrow(MainPlayerController& player, const Errands& errands) : player_(player), errands_(errands) {}

  engine::Visual* Target() const { return target_.Get(); }
  void SetTarget(engine::Visual* target);
  // What it leads to, in sight or not.
  std::string Tell() const;
  void UpdateArrow();
  // Keeps it up to date.
  engine::FrameTask Watch();

 private:
  void LookForTarget();
  void ShowTargetsArrow(bool isShown) const;
  void Paint(bool isHint);
  void Turn(engine::SceneObject& arrow, const glm::vec3& place) const;

  MainPlayerController& player_;
  const Errands& errands_;
  engine::Ref<engine::Visual> target_;
  bool isHint_ = false;
  bool isArrowTargetVisible = false;
  bool wasSeen_ = false;
  bool isAroundCorner_ = false;
  double nextSearch_ = 0;  // for the way there, which takes longer than a look
};

}  // namespace game
