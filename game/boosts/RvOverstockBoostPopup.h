#pragma once

#include "game/popups/BaseFunctionPopup.h"

namespace game {

// Offers a shelf that doesn't run empty for some minutes.
class RvOverstockBoostPopup : public BaseFunctionPopup {
 public:
  void ShowPopup(int /*itemTypeId*/, engine::Callback<> onShow, engine::Callback<> onClose) {
    ShowPopUp(std::move(onShow), std::move(onClose));
  }
};

}  // namespace game
