#pragma once

#include <array>

#include "engine/base/TimeSpan.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {

// What the outfit store sells until the next midnight of the server's clock: three different things, which
// the player may own already.
class OutfitStoreStock {
 public:
  static constexpr int itemNum = 3;
  // CustomizeType::Invalid for a place that stays empty.
  using Items = std::array<WardrobeItem, itemNum>;

  // Made anew when its time is over.
  static Items Today();
  static void Restock();
  static engine::TimeSpan TimeLeft();
};

}  // namespace game
