#pragma once

#include "game/ui/BaseFunctionPopup.h"

namespace game {

// How the player did in a live event, and what he got for it.
class LiveEventResultPopup : public BaseFunctionPopup {
 public:
  struct Result {
    int rank = 0;
    int outfitId = 0;
    int headId = 0;
    int gemReward = 0;
    int moneyReward = 0;
  };

  using BasePopup::ShowPopUp;
  void ShowPopUp(const Result& /*result*/, engine::Callback<> onShow, engine::Callback<> onClose) {
    ShowPopUp(std::move(onShow), std::move(onClose));
  }
};

}  // namespace game
