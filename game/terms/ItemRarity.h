#pragma once

namespace game {

enum class ItemRarity {
  Legendary = 0,
  Epic = 1,
  Rare = 2,
  Common = 3,
  Invalid = 1000,
};

}  // namespace game
