#pragma once

#include "game/tables/ValueTable.h"

namespace game {

template <class Table>
struct DailySpinValues {
  using Int = const Setting<Table, int>;

  static inline Int AllDailySpinTime{"AllDailySpinTime", 3, Between(0, 1000)};  // turns, until the next reset
  static inline Int DailySpinInterval{"DailySpinInterval", 6, AtLeast(1)};      // hours between two resets
  static inline const Setting<Table, float> SpinTimeLength{"spinTimeLength", 3, Between(0, 60)};  // seconds
  static inline const Setting<Table, bool> RotateSpinToTheLeft{"RotateSpinToTheLeft", true};
};

// The wheel that the player turns for a reward. Its segments are rows of the same table, named by their
// rewards, which the popup reads.
class DailySpinConfigTable : public ValueTable<DailySpinConfigTable>,
                             public DailySpinValues<DailySpinConfigTable> {
 public:
  static constexpr std::string_view NAME = FlightTable::DAILY_SPIN_CONFIG;

 protected:
  void OnFlightUpdate() override;
};

}  // namespace game
