#pragma once

#include "engine/ui/Button.h"
#include "game/popups/BaseFunctionPopup.h"
#include "game/wallet/GemPurchaseButton.h"

namespace game {

// Asks whether to buy the next level of the pass.
class BuyBattlePassLevelPopup : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Button> okButton;  // while it is a gift
  engine::Ref<GemPurchaseButton> gemButton;

  static auto Fields() {
    using Popup = BuyBattlePassLevelPopup;
    return BaseFunctionPopup::Fields() + engine::Fields<&Popup::okButton, &Popup::gemButton>();
  }
  static engine::HandlerList Handlers() {
    return BaseFunctionPopup::Handlers() + engine::Handlers<&BuyBattlePassLevelPopup::OnclickConfirm>();
  }

  void OnclickConfirm();

  void OnClickCloseButton() override;
  void OnStart() override;

 private:
  bool isCloseBtnLocked = false;  // the introduction wants him to buy
  bool isConfirmed_ = false;
};

}  // namespace game
