#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "engine/base/Errors.h"
#include "framework/FlightTableData.h"
#include "framework/StringApi.h"
#include "game/tables/Limits.h"
#include "game/tables/OwnTables.h"

namespace game {

// A cell that is a list, "10,20". Raises an engine::ConversionError when it is none.
template <class List>
List ReadList(const framework::FlightRowData& row, std::string_view column, const std::string& cell,
              const Limits& limits) {
  List list = framework::StringApi::SplitToList<typename List::value_type>(cell, ',');
  for (auto& entry : list) {
    if (limits.Allow(entry)) continue;
    if constexpr (std::is_arithmetic_v<typename List::value_type>) {
      row.LogError(column, limits.Refusal(entry));
      entry = limits.Instead(entry, static_cast<typename List::value_type>(limits.inList));
    } else {
      throw engine::FormatError(limits.Refusal(entry));
    }
  }
  return list;
}

// How the rows of a table become records. Each record says which column fills which member; the default is
// what the member begins with:
//
//   struct StoreData {
//     int UnlockPrice = 0;
//     std::vector<int> Rewards;
//     static ColumnList<StoreData> Columns() {
//       return {{"unlock_price", &StoreData::UnlockPrice, kPrices}, {"rewards", &StoreData::Rewards}};
//     }
//   };
//
// Limits keep a maker's slip from stopping a store: give some to whatever could.
template <class Record>
class Column {
 public:
  // A list is written with commas, "10,20". It stays empty when the cell is one of the texts in `none`; any
  // other cell that is no such list makes the row unreadable.
  template <class Owner, class T>
  Column(std::string_view name, T Owner::*member, std::initializer_list<std::string_view> none = {},
         const Limits& limits = {})
      : name(name),
        read_([name, member, none = std::vector(none), limits](const framework::FlightRowData& row,
                                                               Record& record) {
          T& value = record.*member;
          if constexpr (framework::ParseApi::IsList<T>()) {
            const auto cell = row.GetValue<std::string>(name);
            if (std::ranges::find(none, cell) == none.end()) value = ReadList<T>(row, name, cell, limits);
          } else {
            const T read = row.GetValue(name, value);
            if (!limits.Allow(read)) row.LogError(name, limits.Refusal(read));
            value = limits.Allow(read) ? read : limits.Instead(read, value);
          }
        }) {}
  template <class Owner, class T>
  Column(std::string_view name, T Owner::*member, const Limits& limits) : Column(name, member, {}, limits) {}
  // For what depends on other cells.
  Column(std::string_view name,
         void (*read)(const framework::FlightRowData& row, std::string_view name, Record& record))
      : name(name), read_([name, read](const framework::FlightRowData& row, Record& record) {
          read(row, name, record);
        }) {}
  // For a cell that is written in a way of its own; empty when it is missing.
  Column(std::string_view name, void (*read)(const std::string& cell, Record& record))
      : name(name), read_([name, read](const framework::FlightRowData& row, Record& record) {
          read(row.GetValue<std::string>(name), record);
        }) {}

  std::string_view name;

  // Raises an engine::ConversionError, and says in the log which cell it is, when the row can't do without
  // it.
  void Read(const framework::FlightRowData& row, Record& record) const {
    try {
      read_(FindRowWith(name, row), record);
    } catch (const engine::ConversionError& failure) {
      row.LogError(name, failure.what());
      throw;
    }
  }

 private:
  std::function<void(const framework::FlightRowData&, Record&)> read_;
};

template <class Record>
using ColumnList = std::vector<Column<Record>>;

}  // namespace game
