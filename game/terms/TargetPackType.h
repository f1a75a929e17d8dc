#pragma once

#include "engine/base/Enumeration.h"

namespace game {

// Where the shop opens; `Store` is its top.
enum class TargetPackType {
  Gem = 0,
  RvTicket = 1,
  Money = 2,
  Store = 3,
  GachaBoxes = 4,
  StarterPack = 5,
  ResourcePack = 6,
  BattlePass = 7,
  OutfitSotre = 8,
  NoAds = 9,
};

}  // namespace game
