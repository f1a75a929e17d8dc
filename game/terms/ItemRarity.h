#pragma once

#include "engine/base/Enumeration.h"

namespace game {

enum class ItemRarity {
  Legendary = 0,
  Epic = 1,
  Rare = 2,
  Common = 3,
  Invalid = 1000,
};
constexpr engine::EnumReach ReachOf(ItemRarity) {
  return {.greatest = 3, .alone = {1000}};
}

}  // namespace game
