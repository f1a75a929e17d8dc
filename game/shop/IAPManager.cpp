#include "game/shop/IAPManager.h"

#include "framework/EventCenter.h"

namespace game {
namespace {

const engine::Registered<IAPManager> registeredIAPManager;

}  // namespace

std::string IAPManager::GetLocalizedPriceText(const std::string&, const std::string& defaultText) {
  return defaultText;
}

}  // namespace game
