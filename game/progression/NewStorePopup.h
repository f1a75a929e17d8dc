#pragma once

#include "game/terms/MapName.h"
#include "game/ui/BaseFunctionPopup.h"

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
