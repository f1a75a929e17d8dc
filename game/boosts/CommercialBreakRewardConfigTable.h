#pragma once

#include "game/tables/RowTable.h"

namespace game {

struct RandomRewardMoney {
  int minValue = 25;
  int maxValue = 50;

  static ColumnList<RandomRewardMoney> Columns() {
    return {{"min_value", &RandomRewardMoney::minValue, kCounts},
            {"max_value", &RandomRewardMoney::maxValue, kCounts}};
  }
  // Anything between the two, both included.
  int GetValue() const;
};

// What the player gets for a commercial break: a row for every number of expansions that the store has, and
// the last one for all beyond.
class CommercialBreakRewardConfigTable
    : public RowTable<CommercialBreakRewardConfigTable, RandomRewardMoney> {
 public:
  static constexpr std::string_view NAME = FlightTable::COMMERCIAL_BREAK_REWARD_CONFIG;

  int GetRandomRewardMoney() const;
  // Of the current store; none when the table is empty.
  Row CurrentRow() const;
};

}  // namespace game
