#pragma once

#include "engine/motion/Animator.h"
#include "engine/ui/Bar.h"
#include "engine/ui/Label.h"

namespace game {

class UnlockPlot;

// Keeps in sight what the player can buy next, what it still costs, and how much of that he has.
class NextGoalUI : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> panel;  // away while there is nothing to buy
  engine::Ref<engine::Label> nameText;
  engine::Ref<engine::Label> priceText;
  engine::Ref<engine::Bar> savedBar;
  // Plays "Pulse" for a new goal; its flag "IsCalling" is set once there is enough.
  engine::Ref<engine::Animator> animator;

  static engine::FieldList<NextGoalUI> Fields();

  void OnEnabled() override;

 private:
  engine::FrameTask Watch();
  void Show(const UnlockPlot& plot);

  std::string shownKey_;
};

}  // namespace game
