#pragma once

#include "game/tables/KeyedTable.h"

namespace game {

struct BannerPreloadConfigData {
  std::string Id;  // of the advertising network
  int RefreshRate = 15;

  static ColumnList<BannerPreloadConfigData> Columns() {
    return {{"ID", &BannerPreloadConfigData::Id},
            {"RefreshRate", &BannerPreloadConfigData::RefreshRate, AtLeast(1)}};
  }
};

// After how many seconds a network's banner is replaced.
class BannerPreloadConfigTable
    : public KeyedTable<BannerPreloadConfigTable, BannerPreloadConfigData, &BannerPreloadConfigData::Id> {
 public:
  static constexpr std::string_view NAME = FlightTable::BANNER_PRELOAD_CONFIG;

  engine::OrderedMap<std::string, int> GetBannerNetworkRefreshRateMap() const;

 protected:
  void Add(Row row) override {
    if (!row->Id.empty()) KeyedTable::Add(std::move(row));
  }
};

}  // namespace game
