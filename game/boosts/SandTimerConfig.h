#pragma once

#include "game/tables/ValueTable.h"

namespace game {

// How long the player is left in peace between two interstitials, where a sand timer says so: each one
// shortens the next wait, and a rewarded video makes it longer.
template <class Table>
struct SandTimerValues {
  using Seconds = const Setting<Table, int>;

  static inline Seconds InitialIntTimer{"InitialIntTimer", 60};
  static inline Seconds MinIntTime{"MinIntTime", 30};
  static inline Seconds IntTime{"IntTime", 60};
  static inline Seconds RvTime{"RvTime", 60};
  static inline Seconds IntTimeDecrement{"IntTimeDecrement", 10};
  static inline Seconds SandTimerLimit{"SandTimerLimit", 300};
  // Away from the game for that long, and the wait begins anew.
  static inline Seconds MultiTaskGracePeriod{"MultiTaskGracePeriod", 300};
};

class SandTimerConfig : public ValueTable<SandTimerConfig>, public SandTimerValues<SandTimerConfig> {
 public:
  static constexpr std::string_view NAME = FlightTable::SAND_TIMER_CONFIG;
};

}  // namespace game
