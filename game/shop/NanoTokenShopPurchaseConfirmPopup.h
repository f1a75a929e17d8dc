#pragma once

#include <memory>

#include "game/popups/BaseFunctionPopup.h"

namespace game {

struct CustomizeItemData;

// Asks before tokens are spent.
class NanoTokenShopPurchaseConfirmPopup : public BaseFunctionPopup {
 public:
  using BasePopup::ShowPopUp;
  void ShowPopUp(std::shared_ptr<const CustomizeItemData> /*item*/, engine::Callback<> onShow,
                 engine::Callback<> onClose) {
    ShowPopUp(std::move(onShow), std::move(onClose));
  }
};

}  // namespace game
