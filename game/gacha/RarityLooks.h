#pragma once

#include <string>

#include "engine/base/Color.h"
#include "game/terms/ItemRarity.h"

namespace game {

// How the player tells at a glance how rare something is.
class RarityLooks {
 public:
  static engine::Color ColorOf(ItemRarity rarity);
  static std::string NameOf(ItemRarity rarity);
};

}  // namespace game
