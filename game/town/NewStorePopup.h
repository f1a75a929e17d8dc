#pragma once

#include "game/popups/BaseFunctionPopup.h"
#include "game/terms/MapName.h"

namespace game {

// Another store can be opened.
class NewStorePopup : public BaseFunctionPopup {
 public:
  using BasePopup::ShowPopUp;
  void ShowPopUp(MapName /*map*/, engine::Callback<> onShow, engine::Callback<> onClose) {
    ShowPopUp(std::move(onShow), std::move(onClose));
  }
};

}  // namespace game
