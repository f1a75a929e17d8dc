#pragma once

#include "game/tables/RowTable.h"

namespace game {

struct InterstitialIntervalConfigData {
  int Key = 0;
  int StartCount = 0;  // of interstitials shown before
  int Interval = 0;    // in seconds

  static ColumnList<InterstitialIntervalConfigData> Columns() {
    return {{"start_from", &InterstitialIntervalConfigData::StartCount, kCounts},
            {"interval", &InterstitialIntervalConfigData::Interval, kCounts}};
  }
  void OnRead(const std::string&, int place) { Key = place; }
};

// The time between two interstitials, which changes with their number.
class InterstitialIntervalConfigTable
    : public RowTable<InterstitialIntervalConfigTable, InterstitialIntervalConfigData> {
 public:
  static constexpr std::string_view NAME = FlightTable::INTERSTITIAL_INTERVAL_CONFIG;
  static constexpr RowKeys KEYS = RowKeys::From0;
  static constexpr bool MAY_BE_MISSING = true;

 protected:
  void OnFlightUpdate() override;
};

}  // namespace game
