#pragma once

#include "engine/base/WrittenTypes.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"

namespace game {

// The sign over a machine that gives something for a video: how much, how it is paid, and how long the player
// still has to stand there.
class ATMCanvasController : public engine::Component {
 public:
  engine::Curve scaleUpCurve;  // its size when the player comes, from 0 to 1
  engine::Ref<engine::Label> cashLabel;
  engine::Ref<engine::Bar> timerFill;
  engine::Ref<engine::SceneObject> rvIconObj;
  engine::Ref<engine::SceneObject> rvTicketObj;

  static engine::FieldList<ATMCanvasController> Fields();

  void ScaleUp();
  void ResetScale();
  void CheckAndShowPaymentMethodIcon();
  void ShowHideIndicator(bool value) { Owner().SetActive(value); }
  void UpdateMoney(int money);
  void SetCountDownProgress(float time, float maxTime) { timerFill->Value = 1 - time / maxTime; }
  void ResetCountDown() { timerFill->Value = 0; }

  void OnStart() override;

 private:
  engine::FrameTask Grow();

  engine::TaskHandle scaleUpFrameTask;
};

}  // namespace game
