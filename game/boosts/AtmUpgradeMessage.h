#pragma once

#include "engine/base/WrittenTypes.h"
#include "engine/ui/Group.h"
#include "engine/ui/Label.h"

namespace game {

// Beside a cash machine: how much more it gives since the store has grown.
class AtmUpgradeMessage : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> message;
  engine::Ref<engine::Group> canvasGroup;
  engine::Curve fadeCanvasCurve;
  engine::Ref<engine::Label> cashBeforeUpgrade;
  engine::Ref<engine::Label> cashAfterUpgrade;

  static engine::FieldList<AtmUpgradeMessage> Fields();

  void ShowUpgradeMessage(int origenAmount, int afterAmount);

  void OnStart() override;

 private:
  void UpdateRewardMoney();
  void OnRewardMoneyChanged();
  engine::FrameTask C_ShowUpgradeMessage();

  engine::TaskHandle showMessageFrameTask;
  int rewardMoney = 0;
};

}  // namespace game
