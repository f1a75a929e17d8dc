#pragma once

#include "game/shop/PackTable.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/StoreProduct.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {

struct StoreResourcePackData : StoreProduct {
  int cash = 5000;
  int rvTickets = 30;
  int gems = 0;

  StoreResourcePackData() : StoreProduct{"com.brimvel.pebbleford.resourcepack.p5", "$2.99"} {}

  static ColumnList<StoreResourcePackData> Columns() {
    return {{"Cash", &StoreResourcePackData::cash, kCounts},
            {"RvTickets", &StoreResourcePackData::rvTickets, kCounts},
            {"Gems", &StoreResourcePackData::gems, kCounts},
            {"ProductId", &StoreResourcePackData::productId},
            {"IapDefaultText", &StoreResourcePackData::iapDefaultText}};
  }
};

class StoreResourcePackTable
    : public PackTable<StoreResourcePackTable, StoreResourcePackData, UpdateResourcePackInfoEvent> {
 public:
  static constexpr std::string_view NAME = FlightTable::STORE_RESOURCE_PACK;
  static bool HasOtherVersions() { return EnableFeatureTable::EnableOtherResourcePackVersions(); }

  // None when there is none.
  Row CurrentResourcePackData() const { return CurrentPack(); }
};

}  // namespace game
