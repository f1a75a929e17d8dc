#pragma once

#include "game/wallet/Income.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {

// The rules of the gifts: one a day, seven in a row, then from the start again.
class ComebackGifts {
 public:
  static constexpr int kDays = 7;

  static int Today();  // from 0 on; the next one once today's is taken
  static Income Of(int day, bool isDouble);
  // The last day brings a hat instead of the gems on top, unless the player has it.
  static bool HasHat(int day);
  static WardrobeItem Hat();
  // What he gets, and the day that follows.
  static void Take(bool isDouble);
};

}  // namespace game
