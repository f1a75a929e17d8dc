/*
 * Reads the products of the pass from their table and offers the first row as the current one, so
 * the order of the rows matters.
 */
#pragma once

#include "game/shop/StoreProduct.h"
#include "game/tables/RowTable.h"

namespace game {

struct StoreBattlePassData : StoreProduct {
  // Binds the two columns to fields inherited from StoreProduct; the row adds none of its own.
  static ColumnList<StoreBattlePassData> Columns() {
    return {{"product_id", &StoreBattlePassData::productId},
            {"iap_default_text", &StoreBattlePassData::iapDefaultText}};
  }
};

class StoreBattlePassTable : public RowTable<StoreBattlePassTable, StoreBattlePassData> {
 public:
  static constexpr std::string_view NAME = FlightTable::STORE_BATTLE_PASS;

  // None when there is nothing to sell.
  Row CurrentBattlePassPremiumData() const { return DataList().empty() ? nullptr : DataList().front(); }
};

}  // namespace game
