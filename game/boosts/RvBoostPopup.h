#pragma once

#include "game/popups/BaseFunctionPopup.h"
#include "game/terms/RvBoosterType.h"

namespace game {

// Offers a boost for some minutes.
class RvBoostPopup : public BaseFunctionPopup {
 public:
  using BasePopup::ShowPopUp;
  void ShowPopUp(RvBoosterType /*type*/, engine::Callback<> onShow, engine::Callback<> onClose) {
    ShowPopUp(std::move(onShow), std::move(onClose));
  }
};

}  // namespace game
