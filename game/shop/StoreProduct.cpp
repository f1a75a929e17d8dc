#include "game/shop/StoreProduct.h"

#include "game/shop/IAPManager.h"

namespace game {

std::string StoreProduct::IapPriceText() const {
  return IAPManager::GetLocalizedPriceText(productId, iapDefaultText);
}

}  // namespace game
