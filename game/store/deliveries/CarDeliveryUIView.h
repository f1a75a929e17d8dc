#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Touch.h"
#include "game/popups/BasePopup.h"

namespace game {

class CarDeliveryNeedUI;
class RvButtonGroup;
struct RvPayment;

// The order of the car that waits for goods: what has come of each, how long the car waits, what it pays. It
// is made once for a store, and comes and goes as the player does. He can walk on meanwhile.
class CarDeliveryUIView : public BasePopup, public engine::IPressable {
 public:
  // ---- set in the content
  std::vector<engine::Ref<CarDeliveryNeedUI>> _customerNeedUIs;
  engine::Ref<engine::Label> waitTimeText;
  engine::Ref<engine::Label> deliveryPriceText;
  engine::Ref<engine::SceneObject> leMoneyIcon;
  engine::Ref<engine::SceneObject> moneyIcon;
  engine::Color collectButtonTextNormalColor;
  engine::Ref<engine::Rect> dynamicPanelScale;  // as high as its lines need
  engine::Ref<engine::SceneObject> claims;      // the buttons, once the order is complete
  engine::Ref<engine::Button> collectBtn;
  engine::Ref<RvButtonGroup> rvButtonGroup;  // for several times as much
  engine::Ref<engine::Label> rvCollectButtonText;

  static engine::FieldList<CarDeliveryUIView> Fields();
  static engine::HandlerList Handlers();

  int deliveryPriceValue = 0;

  // A new car has come.
  void InitUI();
  void UpdateUIForAmount(int itemId, int amount);
  // The money can be claimed.
  void OnComplete();
  void UpdateButtonsInteracterble(bool isInteractable);
  void EnableButtons(bool isEnabled);
  void HidePopup();
  // Not while it is on its way out.
  bool IsShown() const { return Owner().IsActiveSelf() && !isHiding; }

  void OnClickCloseButton() override;
  void OnClickCollectButton();
  void CollectBonus(RvPayment payment);

  void OnCreated() override;
  void OnEnabled() override;
  void OnPressed(const engine::Touch& touch) override;

 protected:
  void SetPopupType() override;
  bool HoldsPlayer() const override { return false; }

 private:
  void UpdateCarNeeds();
  void UpdateWaitTime();
  void BeginToClaim(const std::string& choice);

  bool isBtnActivated = false;
  bool isHiding = false;
};

}  // namespace game
