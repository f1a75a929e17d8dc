#include "game/shop/NanoTokenShopPurchaseConfirmPopup.h"

#include "game/popups/UIManager.h"

namespace game {

void UIManager::ShowNanoTokenShopPurchaseConfirmPopup(std::shared_ptr<const CustomizeItemData> item,
                                                      Callback onShow, Callback onClose) {
  Fetch<NanoTokenShopPurchaseConfirmPopup>(
      PopUpType::NanoTokenShopPurchaseConfirm, onClose,
      [=](NanoTokenShopPurchaseConfirmPopup& popup) { popup.ShowPopUp(item, onShow, onClose); });
}

}  // namespace game
