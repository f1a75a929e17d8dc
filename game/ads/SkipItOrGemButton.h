#pragma once

#include <vector>

#include "engine/scene/Action.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace game {

struct OnCurrencyUpdated;

// Pays instead of a video: with a ticket while the player has one, else with gems.
class SkipItOrGemButton : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> skipitIcon;
  engine::Ref<engine::SceneObject> gemIcon;
  engine::Ref<engine::Button> targetButton;
  engine::Ref<engine::Label> valueText;           // the price
  std::vector<engine::Action> skipitButtonEvent;  // pressed, to be paid with a ticket
  std::vector<engine::Action> gemButtonEvent;     // or with gems

  static engine::FieldList<SkipItOrGemButton> Fields();

  // In gems.
  void SetPrice(int price);
  // What its owner wants. Without enough of both it still can't be pressed.
  void SetInteractable(bool isInteractable);
  // When not, there is nothing to be paid, and no currency matters to it.
  void SetButtonEnable(bool isEnable);

  void OnCreated() override;
  void OnEnabled() override;

 private:
  void CheckInteractable();
  void OnCurrencyChanged(OnCurrencyUpdated& event);
  void OnClickButton();

  int price_ = 0;
  bool isPaidWithGems_ = false;
  bool IsInteractable = true;
  bool IsEnable = true;
};

}  // namespace game
