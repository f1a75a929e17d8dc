#include "game/tables/ItemDataTable.h"

#include <algorithm>

#include "game/tables/LiveEventConfigTable.h"
#include "game/tables/TablesEvents.h"
#include "game/tables/VitalColumn.h"

namespace game {

ColumnList<ItemData> ItemData::Columns() {
  return {{"price", &ReadVital<&ItemData::Price, 0>},
          {"generate_time", &ItemData::GenerateTime, kPauses},
          {"car_delivery_price", &ItemData::CarDeliveryPrice, kPrices},
          {"item_name", &ItemData::ItemName},
          {"event_names", &ItemData::EventNames}};
}

void ItemDataTable::Clear() {
  KeyedTable::Clear();
  carDeliveryZeroPriceType_.clear();
}

void ItemDataTable::Add(Row row) {
  KeyedTable::Add(row);
  if (row->Price == 0) carDeliveryZeroPriceType_.push_back(row->ItemId);
}

// Whatever the store's fields and shelves bring stays a good, also where a later table forgets it.
void ItemDataTable::OnParsed() {
  for (const Row& item : ReadForgotten(*FindTable(NAME, MAY_BE_MISSING), DataList(), &ItemData::ItemId)) {
    Add(item);
  }
  framework::EventCenter::PostEvent<OnItemDataUpdated>();
}

std::vector<int> ItemDataTable::GetAvailableRemoteItems() const {
  const auto events = LiveEventConfigTable::Instance().GetAvailableRemoteEvents();
  std::vector<int> items;
  for (const Row& row : DataList()) {
    const auto& names = row->EventNames;
    if (std::ranges::find_first_of(names, events) != names.end()) items.push_back(row->ItemId);
  }
  return items;
}

}  // namespace game
