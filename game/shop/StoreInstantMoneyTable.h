#pragma once

#include "game/tables/RowTable.h"

namespace game {

struct StoreInstantMoneyData {
  int amount = 0;
  int gems = 0;  // that it costs

  static ColumnList<StoreInstantMoneyData> Columns() {
    return {{"amount", &StoreInstantMoneyData::amount, kCounts},
            {"gems", &StoreInstantMoneyData::gems, kPrices}};
  }
};

class StoreInstantMoneyTable : public RowTable<StoreInstantMoneyTable, StoreInstantMoneyData> {
 public:
  static constexpr std::string_view NAME = FlightTable::STORE_INSTANT_MONEY;
};

}  // namespace game
