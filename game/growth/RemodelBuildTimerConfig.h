#pragma once

#include "game/tables/KeyedTable.h"

namespace game {

enum class MapName : int;

struct RemodelBuildTimerData {
  std::string Store;  // "store_1"
  bool star_1 = false;
  bool star_2 = false;
  bool star_3 = false;
  bool star_4 = false;
  bool star_5 = false;

  static ColumnList<RemodelBuildTimerData> Columns();
  void OnRead(const std::string& key, int) { Store = key; }
};

// At which levels of a store its buildings take time to be built anew.
class RemodelBuildTimerConfig
    : public KeyedTable<RemodelBuildTimerConfig, RemodelBuildTimerData, &RemodelBuildTimerData::Store> {
 public:
  static constexpr std::string_view NAME = FlightTable::REMODEL_BUILD_TIMER_CONFIG;

  bool IsEnableBuildTimer(MapName map, int storeLevel) const;
};

}  // namespace game
