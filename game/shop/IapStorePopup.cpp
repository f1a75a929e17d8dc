#include "game/shop/IapStorePopup.h"

namespace game {
namespace {

const engine::Registered<IapStorePopup> registeredIapStorePopup;

}  // namespace

void IapStorePopup::ShowPopUp(TargetPackType, engine::Callback<> onShow, engine::Callback<> onClose) {
  ShowPopUp(std::move(onShow), std::move(onClose));
}

}  // namespace game
