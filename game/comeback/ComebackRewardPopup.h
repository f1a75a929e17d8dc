#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "game/ads/RvButtonGroup.h"
#include "game/ads/RvPurchase.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

class ComebackReward;

// A gift for every day on which the player comes, better from day to day for a week. He takes it as it is, or
// pays to have it twice.
class ComebackRewardPopup : public BaseFunctionPopup {
 public:
  std::vector<engine::Ref<ComebackReward>> comebackRewards;  // the days
  engine::Ref<engine::SceneObject> buttonGroup;
  engine::Ref<RvButtonGroup> rvButtonGroup;  // for twice as much
  std::vector<engine::Ref<engine::SceneObject>> closeButtons;

  static engine::FieldList<ComebackRewardPopup> Fields();
  static engine::HandlerList Handlers();

  void OnClickClaimButton() { Claim(RvPayment::Free); }
  // Not before he has taken it.
  void OnClickCloseButton() override;

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Claim(RvPayment payment);
  void SetButtons(bool isShown);

  bool isClaimed = false;
  bool isPaying_ = false;
};

}  // namespace game
