/*
 * Puts products into words and keeps the list of product kinds. Kinds add themselves through the
 * ProductKind constructor, and lookups by name or by store id walk that one list.
 */
#include "game/shop/Product.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "game/shop/IAPManager.h"
#include "game/texts/LocalizationHelperBase.h"

namespace game {

std::string Product::PriceText() const {
  return IAPManager::GetLocalizedPriceText(id, price);
}

std::string Product::Contents() const {
  std::vector<std::string> amounts;
  for (const auto& [amount, unit] :
       {std::pair{cash, "Dollar"}, {rvTickets, "RV_SKIP_TICKETS"}, {gems, "GEMS"}}) {
    // Amounts of zero are left out, and energy and itemId are never named: 500 cash and 40 tickets
    // give two parts joined by one plus.
    if (amount > 0)
      amounts.push_back(engine::Format("{0:N0} {1}", amount, LocalizationHelperBase::GetText(unit)));
  }
  const ProductRules* rules = ProductKind::Find(kind);
  const std::string name = rules && rules->title ? LocalizationHelperBase::GetText(rules->title) : "";
  return name + (name.empty() || amounts.empty() ? "" : ": ") + engine::Join(amounts, " + ");
}

std::vector<ProductRules>& ProductKind::All() {
  // Created on first use, so kinds that are static objects in other sources can register in any
  // order.
  static std::vector<ProductRules> kinds;
  return kinds;
}

const ProductRules* ProductKind::Find(std::string_view name) {
  const auto kind = std::ranges::find(All(), name, &ProductRules::name);
  // Points into the vector, so a kind registered later may make it invalid.
  return kind == All().end() ? nullptr : &*kind;
}

std::optional<Product> ProductKind::FindProduct(std::string_view id) {
  for (const ProductRules& kind : All()) {
    // Called unchecked, so each kind must set all. The first match wins.
    for (Product& product : kind.all()) {
      if (product.id == id) return std::move(product);
    }
  }
  return {};
}

}  // namespace game
