#include "game/shop/IapStorePopup.h"

#include "game/popups/UIManager.h"

namespace game {
namespace {

const engine::Registered<IapStorePopup> registeredIapStorePopup;

}  // namespace

void IapStorePopup::ShowPopUp(TargetPackType, engine::Callback<> onShow, engine::Callback<> onClose) {
  ShowPopUp(std::move(onShow), std::move(onClose));
}

// ---- how the game opens it

void UIManager::OpenIAPPopup(TargetPackType page, Callback onShow, Callback onClose) {
  Fetch<IapStorePopup>(PopUpType::IapStore, onClose,
                       [=](IapStorePopup& popup) { popup.ShowPopUp(page, onShow, onClose); });
}

}  // namespace game
