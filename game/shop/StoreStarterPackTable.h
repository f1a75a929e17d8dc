#pragma once

#include "game/shop/PackTable.h"
#include "game/shop/ShopEvents.h"
#include "game/shop/StoreProduct.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {

struct StoreStarterPackData : StoreProduct {
  int petId = 0;
  int cash = 25000;
  int rvTickets = 40;
  int gems = 50;
  int giftGems = 5;  // where the pet is a welcome, and nobody pays for it
  int expirationHours = 72;

  StoreStarterPackData() : StoreProduct{"com.brimvel.pebbleford.starterpack.p10", "$5.99"} {}

  static ColumnList<StoreStarterPackData> Columns() {
    return {{"PetType", &StoreStarterPackData::petId, AtLeast(0)},
            {"Cash", &StoreStarterPackData::cash, kCounts},
            {"RvTickets", &StoreStarterPackData::rvTickets, kCounts},
            {"Gems", &StoreStarterPackData::gems, kCounts},
            {"GiftGems", &StoreStarterPackData::giftGems, kCounts},
            {"ExpirationHours", &StoreStarterPackData::expirationHours, AtLeast(1)},
            {"ProductId", &StoreStarterPackData::productId},
            {"IapDefaultText", &StoreStarterPackData::iapDefaultText}};
  }
};

class StoreStarterPackTable
    : public PackTable<StoreStarterPackTable, StoreStarterPackData, UpdateStarterPackInfoEvent> {
 public:
  static constexpr std::string_view NAME = FlightTable::STORE_STARTER_PACK;
  static bool HasOtherVersions() { return EnableFeatureTable::EnableOtherStarterPackVersions(); }

  // None when there is none.
  Row CurrentStarterPackData() const { return CurrentPack(); }
};

}  // namespace game
