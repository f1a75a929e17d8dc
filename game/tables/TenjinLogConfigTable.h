#pragma once

#include <optional>

#include "game/tables/RowTable.h"

namespace game {

struct TenjinConfigData {
  std::string key;
  bool enable = false;
  int value = 0;

  static ColumnList<TenjinConfigData> Columns() {
    return {{"enable", &TenjinConfigData::enable}, {"value", &TenjinConfigData::value, kCounts}};
  }
  void OnRead(const std::string& rowKey, int) { key = rowKey; }
};

// Which milestones the attribution service hears of. A row that an update leaves out stays in force.
class TenjinLogConfigTable : public RowTable<TenjinLogConfigTable, TenjinConfigData> {
 public:
  static constexpr std::string_view NAME = FlightTable::TENJIN_LOG_CONFIG;

  Row FirstNRv;     // videos watched
  Row PlayedNMins;  // minutes played
  bool EnableLogUnlockSecondStore = false;
  bool EnableLogUnlockThirdStore = false;

 protected:
  void Clear() override {}
  void Add(Row row) override;
};

}  // namespace game
