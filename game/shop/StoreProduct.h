#pragma once

#include <string>

namespace game {

// Something that the device's store sells, by its id there.
struct StoreProduct {
  std::string productId;
  std::string iapDefaultText;  // the price, while that store names none

  std::string IapPriceText() const;
  const std::string& UsdPrice() const { return iapDefaultText; }
};

}  // namespace game
