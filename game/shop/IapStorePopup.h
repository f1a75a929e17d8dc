#pragma once

#include "game/popups/BaseFunctionPopup.h"
#include "game/terms/TargetPackType.h"

namespace game {

// The shop.
class IapStorePopup : public BaseFunctionPopup {
 public:
  using BasePopup::ShowPopUp;
  void ShowPopUp(TargetPackType page, engine::Callback<> onShow, engine::Callback<> onClose);
};

}  // namespace game
