#pragma once

#include "engine/motion/Animator.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"

namespace game {

struct OnInterstitialSuccess;

// The banner that thanks for a commercial break, and says how much it has brought.
class CommercialBreakRewardUI : public engine::Component {
 public:
  engine::Ref<engine::Label> moneyText;
  engine::Ref<engine::Animator> animator;  // plays "CommercialBreakReward", which calls the steps below
  engine::Ref<engine::Group> canvasGroup;

  static engine::FieldList<CommercialBreakRewardUI> Fields();
  static engine::HandlerList Handlers();

  void PlayBarPulse();
  void UpdateMoneyCallback();
  void OnRewardAnimEnd();

  void OnStart() override;
  void OnDestroyed() override;

 private:
  void OnSuccess(OnInterstitialSuccess& event);

  int rewardMoney = 0;
};

}  // namespace game
