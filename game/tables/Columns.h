#pragma once

#include <functional>
#include <initializer_list>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

#include "framework/FlightTableData.h"
#include "framework/StringApi.h"

namespace game {

// How the rows of a table become records. Each record says which column fills which member; the default is
// what the member begins with:
//
//   struct StoreData {
//     int UnlockPrice = 0;
//     std::vector<int> Rewards;
//     static ColumnList<StoreData> Columns() {
//       return {{"unlock_price", &StoreData::UnlockPrice}, {"rewards", &StoreData::Rewards}};
//     }
//   };
template <class Record>
class Column {
 public:
  // A list is written with commas, "10,20". It stays empty when the cell is one of the texts in `none`; any
  // other cell that is no such list makes the row unreadable.
  template <class Owner, class T>
  Column(std::string_view name, T Owner::*member, std::initializer_list<std::string_view> none = {})
      : name(name),
        read_([name, member, none = std::vector(none)](const framework::FlightRowData& row, Record& record) {
          T& value = record.*member;
          if constexpr (framework::ParseApi::IsList<T>()) {
            const auto cell = row.GetValue<std::string>(name);
            if (std::ranges::find(none, cell) != none.end()) return;
            value = framework::StringApi::SplitToList<typename T::value_type>(cell, ',');
          } else {
            value = row.GetValue(name, value);
          }
        }) {}
  // For a cell that is written in a way of its own; empty when it is missing.
  Column(std::string_view name, void (*read)(const std::string& cell, Record& record))
      : name(name), read_([name, read](const framework::FlightRowData& row, Record& record) {
          read(row.GetValue<std::string>(name), record);
        }) {}

  std::string_view name;

  void Read(const framework::FlightRowData& row, Record& record) const { read_(row, record); }

 private:
  std::function<void(const framework::FlightRowData&, Record&)> read_;
};

template <class Record>
using ColumnList = std::vector<Column<Record>>;

}  // namespace game
