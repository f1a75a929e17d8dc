#pragma once

#include <vector>

#include "engine/base/TypeName.h"
#include "game/tables/ConfigTable.h"
#include "game/tables/FlightTable.h"
#include "game/tables/Rows.h"

namespace game {

// A table that becomes a record a row:
//
//   class StoreGemsTable : public RowTable<StoreGemsTable, StoreGemsData> {
//    public:
//     static constexpr std::string_view NAME = FlightTable::STORE_GEMS;
//   };
//
//   for (const auto& pack : StoreGemsTable::Instance().DataList()) ...
//
// Another configuration brings new records. Whoever holds one of the old keeps it as it was.
template <class T, class Record>
class RowTable : public ConfigTable<T> {
 public:
  using RowRecord = Record;
  using Row = std::shared_ptr<Record>;

  // A table may say otherwise by the same names.
  static constexpr RowKeys KEYS = RowKeys::Any;
  static constexpr bool MAY_BE_MISSING = false;  // the game goes on without it, as if it were empty

  const std::vector<Row>& DataList() const { return dataList_; }

  void Parse() override {
    const auto table = FindTable(T::NAME, T::MAY_BE_MISSING);
    if (table || T::MAY_BE_MISSING) Clear();
    if (!table) return;
    WalkRows(*table, T::KEYS, engine::TypeName<T>() + ": Parse Error! key=",
             [&](const framework::FlightRowData& row, int place) { Add(ReadRowOrOwn<Record>(row, place)); });
    OnParsed();
  }

 protected:
  virtual void Clear() { dataList_.clear(); }
  virtual void Add(Row row) { dataList_.push_back(std::move(row)); }
  virtual void OnParsed() {}

 private:
  std::vector<Row> dataList_;
};

}  // namespace game
