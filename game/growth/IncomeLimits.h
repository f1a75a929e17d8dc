#pragma once

namespace game {

enum class MapName : int;

// What a store can hold while the player is elsewhere, which grows with what he has bought there.
class IncomeLimits {
 public:
  static int GetBaseIncome(MapName map);
  static int GetMaxIncome(MapName map);
  // As it is now. The rounded one is 0 for a store that isn't open.
  static double GetLimitIncomeWithoutRound(MapName map);
  static int GetLimitIncome(MapName map);
};

}  // namespace game
