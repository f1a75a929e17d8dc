#pragma once

#include "game/tables/config/ValueTable.h"

namespace game {

// How long the player is left in peace between two interstitials, where a sand timer says so: each one
// shortens the next wait, and a rewarded video makes it longer. In seconds.
template <class Table>
struct SandTimerValues {
  static inline const Setting<Table, int> InitialIntTimer{"InitialIntTimer", 60};
  static inline const Setting<Table, int> MinIntTime{"MinIntTime", 30};
  static inline const Setting<Table, int> IntTime{"IntTime", 60};
  static inline const Setting<Table, int> RvTime{"RvTime", 60};
  static inline const Setting<Table, int> IntTimeDecrement{"IntTimeDecrement", 10};
  static inline const Setting<Table, int> SandTimerLimit{"SandTimerLimit", 300};
  // Away from the game for that long, and the wait begins anew.
  static inline const Setting<Table, int> MultiTaskGracePeriod{"MultiTaskGracePeriod", 300};
};

class SandTimerConfig : public ValueTable<SandTimerConfig>, public SandTimerValues<SandTimerConfig> {
 public:
  static constexpr std::string_view NAME = FlightTable::SAND_TIMER_CONFIG;
};

}  // namespace game
