#pragma once

#include "game/tables/RowTable.h"
#include "game/terms/RollingRewardInfo.h"

namespace game {

struct RollingOfferConfig {
  std::string key;
  std::vector<RollingRewardInfo> rewardInfos;
  bool isFree = false;

  static ColumnList<RollingOfferConfig> Columns();
  void OnRead(const std::string& rowKey, int);

 private:
  std::vector<RollingRewardType> types_;
  std::vector<int> values_;
};

// Small rewards, of which the player gets one after the other.
class RollingOfferConfigsTable : public RowTable<RollingOfferConfigsTable, RollingOfferConfig> {
 public:
  static constexpr std::string_view NAME = FlightTable::ROLLING_OFFER_CONFIGS;
};

}  // namespace game
