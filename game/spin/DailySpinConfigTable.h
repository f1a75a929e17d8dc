#pragma once

#include "game/tables/ValueTable.h"

namespace game {

template <class Table>
struct DailySpinValues {
  static inline const Setting<Table, int> AllDailySpinTime{"AllDailySpinTime",
                                                           3};  // turns, until the next reset
  static inline const Setting<Table, int> DailySpinInterval{"DailySpinInterval",
                                                            6};                   // hours between two resets
  static inline const Setting<Table, float> SpinTimeLength{"spinTimeLength", 3};  // seconds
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
