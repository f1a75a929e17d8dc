#pragma once

#include "game/shop/StoreProduct.h"
#include "game/tables/RowTable.h"

namespace game {

struct EnergyIapData : StoreProduct {
  int rewardAmount = 20;

  static ColumnList<EnergyIapData> Columns() {
    return {{"rewardAmount", &EnergyIapData::rewardAmount, Between(1, 10000)},
            {"product_id", &EnergyIapData::productId},
            {"iap_default_text", &EnergyIapData::iapDefaultText}};
  }
};

// The energy that is sold for money of this world.
class EnergyIapTable : public RowTable<EnergyIapTable, EnergyIapData> {
 public:
  static constexpr std::string_view NAME = FlightTable::ENERGY_IAP_CONFIG;

  // None without a table.
  Row Data() const { return DataList().empty() ? nullptr : DataList().front(); }
};

}  // namespace game
