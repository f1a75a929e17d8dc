#pragma once

#include <string>

namespace game {

// What the player can buy for money of this world.
class IAPManager {
 public:
  // The price as the device's store writes it; the default while the store has none.
  static std::string GetLocalizedPriceText(const std::string& productId, const std::string& defaultText);
};

}  // namespace game
