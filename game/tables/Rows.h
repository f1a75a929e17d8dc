#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/Errors.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Text.h"
#include "framework/FlightTableData.h"
#include "game/tables/Columns.h"

namespace game {

// Which rows of a table are read: all, or as many as there are by counting their keys up.
enum class RowKeys { Any, From0, From1 };

// The game can't go on without a table, unless it may be missing: see FlightConfigTable.
std::shared_ptr<const framework::FlightTableData> FindTable(std::string_view name, bool mayBeMissing);

// Calls `use` with every row and its place, which counts from 0. What it raises is logged behind `complaint`
// and the row's key, and the next row has its turn; so is a key that is missing.
void WalkRows(const framework::FlightTableData& table, RowKeys keys, const std::string& complaint,
              const std::function<void(const framework::FlightRowData& row, int place)>& use);

// A record may finish what its columns began, in OnRead(row's key, its place).
template <class Record>
std::shared_ptr<Record> ReadRow(const framework::FlightRowData& row, int place) {
  static const ColumnList<Record> columns = Record::Columns();
  const auto record = std::make_shared<Record>();
  for (const Column<Record>& column : columns) column.Read(row, *record);
  if constexpr (requires { record->OnRead(row.Key(), place); }) record->OnRead(row.Key(), place);
  return record;
}

// For what may be there only once.
template <class K, class V>
void AddNew(engine::OrderedMap<K, V>& map, const K& key, V value) {
  if (map.Contains(key)) throw engine::FormatError(engine::Format("{0} is there twice", key));
  map[key] = std::move(value);
}

}  // namespace game
