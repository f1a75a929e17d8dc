#include "game/shop/IAPManager.h"

namespace game {

std::string IAPManager::GetLocalizedPriceText(const std::string&, const std::string& defaultText) {
  return defaultText;
}

}  // namespace game
