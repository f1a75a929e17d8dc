#pragma once

#include "game/shop/StoreProduct.h"
#include "game/tables/RowTable.h"

namespace game {

struct StoreGemsData : StoreProduct {
  int gems = 0;

  static ColumnList<StoreGemsData> Columns() {
    return {{"gems", &StoreGemsData::gems, kCounts},
            {"product_id", &StoreGemsData::productId},
            {"iap_default_text", &StoreGemsData::iapDefaultText}};
  }
};

class StoreGemsTable : public RowTable<StoreGemsTable, StoreGemsData> {
 public:
  static constexpr std::string_view NAME = FlightTable::STORE_GEMS;
};

}  // namespace game
