#pragma once

#include "game/tables/KeyedTable.h"
#include "game/terms/CurrencyType.h"
#include "game/terms/PetTypes.h"

namespace game {

struct StorePetData {
  PetTypes Type = PetTypes::none;
  int Price = 0;
  game::CurrencyType CurrencyType = game::CurrencyType::Invalid;

  static ColumnList<StorePetData> Columns() {
    return {{"price", &StorePetData::Price, kPrices}, {"currencyType", &StorePetData::CurrencyType, Named()}};
  }
  void OnRead(const std::string& key, int) { Type = static_cast<PetTypes>(engine::ToNumber<int>(key)); }
};

class StorePetTable : public KeyedTable<StorePetTable, StorePetData, &StorePetData::Type> {
 public:
  static constexpr std::string_view NAME = FlightTable::STORE_PET;

  // None when the pet is not for sale.
  Row GetStorePetData(PetTypes pet) const { return Find(pet); }
};

}  // namespace game
