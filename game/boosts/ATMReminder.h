#pragma once

#include "engine/ui/Label.h"

namespace game {

// A button of the menu while a machine is ready: what it gives, and the way there.
class ATMReminder : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> moneyButton;
  engine::Ref<engine::SceneObject> energyButton;  // in the store of a live event
  engine::Ref<engine::Label> rewardMoneyText;
  engine::Ref<engine::Label> rewardEnergyText;

  static engine::FieldList<ATMReminder> Fields();

  void OnStart() override;
  void OnEnabled() override { ShowReward(); }

 private:
  void ShowReward();
};

}  // namespace game
