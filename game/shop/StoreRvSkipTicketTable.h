#pragma once

#include "game/shop/StoreProduct.h"
#include "game/tables/RowTable.h"

namespace game {

struct StoreRvSkipTicketData : StoreProduct {
  int Amount = 0;

  static ColumnList<StoreRvSkipTicketData> Columns() {
    return {{"amount", &StoreRvSkipTicketData::Amount, kCounts},
            {"product_id", &StoreRvSkipTicketData::productId},
            {"iap_default_text", &StoreRvSkipTicketData::iapDefaultText}};
  }
};

// Tickets that stand for a rewarded video.
class StoreRvSkipTicketTable : public RowTable<StoreRvSkipTicketTable, StoreRvSkipTicketData> {
 public:
  static constexpr std::string_view NAME = FlightTable::STORE_RV_SKIP_TICKET;
};

}  // namespace game
