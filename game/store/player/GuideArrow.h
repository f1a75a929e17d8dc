#pragma once

#include "engine/picture/Visual.h"

namespace game {

class MainPlayerController;

// The arrow at the player's feet that points to where he has to go next, as long as that is out of sight.
class GuideArrow {
 public:
  explicit GuideArrow(MainPlayerController& player) : player_(player) {}

  engine::Visual* Target() const { return target_.Get(); }
  void SetTarget(engine::Visual* target);
  void UpdateArrow();
  // Keeps it up to date as long as he walks.
  void FollowPlayer();

 private:
  engine::FrameTask UpdateWhileHeWalks();
  engine::FrameTask UpdateSoon();
  engine::FrameTask WatchTarget();

  MainPlayerController& player_;
  engine::Ref<engine::Visual> target_;
  engine::TaskHandle updateFrameTask;
  engine::TaskHandle visibilityFrameTask;
  bool isArrowTargetVisible = false;
};

}  // namespace game
