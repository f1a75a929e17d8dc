#pragma once

#include <string_view>
#include <vector>

#include "game/terms/TargetPackType.h"

namespace game {

// A card of the shop. It stands in the room that sells what is on it; its looks are the template
// `shop/LOOKS`.
//
//   const ShopCard season{{.page = TargetPackType::BattlePass, .looks = "season", .order = 10,
//                          .isShown = &IsPremiumForSale}};
struct ShopCardRules {
  TargetPackType page = TargetPackType::Store;  // where the shop opens for it; nobody asks for every card
  std::string_view looks;
  int order = 0;                // from the top
  bool (*isShown)() = nullptr;  // always, when nothing else is said
};

class ShopCard {
 public:
  explicit ShopCard(const ShopCardRules& rules) { All().push_back(rules); }
  static std::vector<ShopCardRules>& All();
};

}  // namespace game
