#pragma once

#include "engine/motion/Animator.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace game {

// A day in the week of gifts.
class ComebackReward : public engine::Component {
 public:
  int dayIndex = 0;  // from 0 on
  engine::Ref<engine::Animator> anim;
  engine::Ref<engine::Widget> basicBg;
  engine::Ref<engine::SceneObject> toClaimBg;  // seen on the day that it is
  engine::Ref<engine::Image> rewardImage;
  engine::Ref<engine::Label> dayText;
  engine::Ref<engine::Label> rewardText;
  engine::Ref<engine::SceneObject> gemReward;  // what comes on top
  engine::Ref<engine::Label> gemRewardText;
  engine::Ref<engine::SceneObject> hatReward;  // only on the last day, with the two below
  engine::Ref<engine::Image> hatImage;
  engine::Ref<engine::Label> hatRewardText;
  engine::Ref<engine::SceneObject> claimedOverlay;

  static engine::FieldList<ComebackReward> Fields();

  void Refresh();
  void Celebrate();

  void OnCreated() override;

 private:
  void ShowHat();
};

}  // namespace game
