#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

// Asks whether to buy the next level of the pass.
class BuyBattlePassLevelPopup : public BaseFunctionPopup {
 public:
  engine::Ref<engine::Button> okButton;
  engine::Ref<engine::Label> priceText;

  static auto Fields() {
    return BaseFunctionPopup::Fields() +
           engine::Fields<&BuyBattlePassLevelPopup::okButton, &BuyBattlePassLevelPopup::priceText>();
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
