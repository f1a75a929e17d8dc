#pragma once

#include "game/tables/KeyedTable.h"

namespace game {

struct ItemData {
  int ItemId = 0;
  int Price = 1;
  float GenerateTime = 1;  // seconds
  int CarDeliveryPrice = 0;
  std::string ItemName;
  std::vector<std::string> EventNames;  // the live events that it belongs to

  static ColumnList<ItemData> Columns();
  void OnRead(const std::string& key, int) { ItemId = engine::ParseNumber<int>(key).value_or(0); }
};

// The goods. Posts OnItemDataUpdated whenever it was read.
class ItemDataTable : public KeyedTable<ItemDataTable, ItemData, &ItemData::ItemId> {
 public:
  static constexpr std::string_view NAME = FlightTable::ITEM_DATA;

  // None when there is no such item.
  Row TryGetItemData(int id) const { return Find(id); }
  // Those that nobody pays for.
  const std::vector<int>& CarDeliveryZeroPriceType() const { return carDeliveryZeroPriceType_; }
  // Those of the live events that the player may see now, whose models have to be fetched.
  std::vector<int> GetAvailableRemoteItems() const;

 protected:
  void Clear() override;
  void Add(Row row) override;
  void OnParsed() override;

 private:
  std::vector<int> carDeliveryZeroPriceType_;
};

}  // namespace game
