#pragma once

namespace game {

enum class NanoTokenShopItemType {
  Head = 0,
  Outfit = 1,
  Pet = 2,
  TYPE_NUM = 3,
  INVALID = 999,
};

}  // namespace game
