#pragma once

#include <vector>

#include "game/pass/BattlepassBoxReward.h"
#include "game/popups/BaseFunctionPopup.h"

namespace game {

// What was in the boxes of the battle pass, one after another.
class BattlepassGachaResultPopup : public BaseFunctionPopup {
 public:
  using BasePopup::ShowPopUp;
  void ShowPopUp(std::vector<BattlepassBoxReward> /*rewards*/, engine::Callback<> onShow = {},
                 engine::Callback<> onClose = {}) {
    ShowPopUp(std::move(onShow), std::move(onClose));
  }
};

}  // namespace game
