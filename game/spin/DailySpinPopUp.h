#pragma once

#include <vector>

#include "engine/base/Curve.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ads/RvButtonGroup.h"
#include "game/ads/RvPurchase.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

// A wheel to turn for a reward, some times a day.
class DailySpinPopUp : public BaseFunctionPopup {
 public:
  engine::Ref<engine::SceneObject> rouletteTransform;
  engine::Curve animationCurve{{0, 0, 0, 2.6f}, {1, 1, 0, 0}};  // from 0 to 1, over a turn
  std::vector<engine::Ref<engine::Label>> rewardInfoTexts;      // one for each segment
  engine::Ref<engine::Button> firstSpinButton;                  // for the free turn
  engine::Ref<engine::Label> firstSpinButtonText;
  engine::Ref<RvButtonGroup> extraButtonGroup;  // for the others
  engine::Ref<engine::SceneObject> redNotification;
  engine::Ref<engine::SceneObject> confetti;  // when it has stopped

  static engine::FieldList<DailySpinPopUp> Fields();
  static engine::HandlerList Handlers();

  bool isSpinning() const { return bingoRewardIndex >= 0; }

  void OnFirstSpinButtonClick() { Pay(RvPayment::Free); }
  void Pay(RvPayment payment);
  void OnClickCloseButton() override;

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  engine::FrameTask UpdateResetTime();
  void UpdateBtn();
  engine::FrameTask Spin(int segment);
  void EndSpin();

  int bingoRewardIndex = -1;  // the segment that the wheel is about to stop at
  bool isPaying_ = false;
};

}  // namespace game
