#include "game/shop/ShopCard.h"

namespace game {

std::vector<ShopCardRules>& ShopCard::All() {
  static std::vector<ShopCardRules> cards;
  return cards;
}

}  // namespace game
