#include "game/shop/Product.h"

#include <algorithm>

#include "game/shop/IAPManager.h"

namespace game {

std::string Product::PriceText() const {
  return IAPManager::GetLocalizedPriceText(id, price);
}

std::vector<ProductRules>& ProductKind::All() {
  static std::vector<ProductRules> kinds;
  return kinds;
}

const ProductRules* ProductKind::Find(std::string_view name) {
  const auto kind = std::ranges::find(All(), name, &ProductRules::name);
  return kind == All().end() ? nullptr : &*kind;
}

std::optional<Product> ProductKind::FindProduct(std::string_view id) {
  for (const ProductRules& kind : All()) {
    for (Product& product : kind.all()) {
      if (product.id == id) return std::move(product);
    }
  }
  return {};
}

}  // namespace game
