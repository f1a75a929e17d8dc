#pragma once

#include "game/tables/RowTable.h"

namespace game {

// A table whose rows are also found by one of their members:
//
//   class ItemDataTable : public KeyedTable<ItemDataTable, ItemData, &ItemData::ItemId> ...
//
// Of rows with the same key the first one is found; the others are logged.
template <class T, class Record, auto Key>
class KeyedTable : public RowTable<T, Record> {
 public:
  using typename RowTable<T, Record>::Row;
  using KeyType = std::remove_cvref_t<decltype(std::declval<Record>().*Key)>;

  const engine::OrderedMap<KeyType, Row>& DataMap() const { return dataMap_; }
  // None when there is no such row.
  Row Find(const KeyType& key) const {
    const Row* row = dataMap_.Find(key);
    return row ? *row : nullptr;
  }

 protected:
  void Clear() override {
    RowTable<T, Record>::Clear();
    dataMap_.clear();
  }
  void Add(Row row) override {
    RowTable<T, Record>::Add(row);
    AddNew(dataMap_, (*row).*Key, row);
  }

 private:
  engine::OrderedMap<KeyType, Row> dataMap_;
};

}  // namespace game
