#pragma once

#include "engine/motion/Animator.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"

namespace game {

// The pass at the edge of the screen: the level that the player works toward, how far he is, and how long the
// season lasts.
class BattlePassIconAnimationController : public engine::Component {
 public:
  engine::Ref<engine::Animator> animator;  // plays "Pulse" whenever a medal arrives
  engine::Ref<engine::Label> levelText;
  engine::Ref<engine::Bar> fillImage;
  engine::Ref<engine::Label> remainTimeText;

  static engine::FieldList<BattlePassIconAnimationController> Fields();

  void OnStart() override;
  void OnEnabled() override;

 private:
  void ShowPresent();
  void ShowLevel(int level);
  void OnMedalHit();
  void UpdateProgress();
  engine::FrameTask Fill();
  void ShowRemainingTime();

  int currentLevel = 0;  // from 1 on
  engine::TaskHandle progressTask_;
};

}  // namespace game
