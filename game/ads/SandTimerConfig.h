#pragma once

#include "game/tables/ValueTable.h"

namespace game {

template <class Table>
struct SandTimerValues {
  using Int = const Setting<Table, int>;

  static inline Int InitialIntTimer{"InitialIntTimer", 60, kCounts};
  static inline Int IntTime{"IntTime", 60, kCounts};
  static inline Int MinIntTime{"MinIntTime", 30, kCounts};
  static inline Int IntTimeDecrement{"IntTimeDecrement", 10, kCounts};
  static inline Int RvTime{"RvTime", 60, kCounts};
  static inline Int SandTimerLimit{"SandTimerLimit", 300, kCounts};
  static inline Int MultiTaskGracePeriod{"MultiTaskGracePeriod", 300, kCounts};
};

// The seconds between two breaks where each brings the next one closer, see SandTimerCalculator.
class SandTimerConfig : public ValueTable<SandTimerConfig>, public SandTimerValues<SandTimerConfig> {
 public:
  static constexpr std::string_view NAME = FlightTable::SAND_TIMER_CONFIG;
};

}  // namespace game
