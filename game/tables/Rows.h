#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <string>
#include <vector>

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

// A row that can't be read gives way to the game's own. Where there is none the error goes on.
template <class Record>
std::shared_ptr<Record> ReadRowOrOwn(const framework::FlightRowData& row, int place) {
  try {
    return ReadRow<Record>(row, place);
  } catch (const engine::ConversionError& failure) {
    const framework::FlightRowData* ownRow = FindOwnRow(row);
    if (!ownRow) throw;
    framework::FlightFaults::Log(engine::Format("{0}.{1}: {2}, so the row that the game came with counts",
                                                row.TableName(), row.Key(), failure.what()));
    return ReadRow<Record>(*ownRow, place);
  }
}

// The rows that the game came with, by what tells them apart; none where that table is in force, which has
// nothing to be compared with.
template <class Record, class Identity>
auto ReadOwnRows(const framework::FlightTableData& table, Identity identity) {
  using Key = std::decay_t<std::invoke_result_t<Identity, const Record&>>;
  engine::OrderedMap<Key, std::shared_ptr<Record>> rows;
  const auto own = FindOwnTable(table);
  if (!own) return rows;
  for (const framework::FlightRowData& row : *own) {
    const auto record = ReadRow<Record>(row, 0);
    rows[std::invoke(identity, *record)] = record;
  }
  return rows;
}

// Those of them that a later table leaves out or misnames: whoever has such a thing keeps it.
template <class Record, class OwnRows, class Identity>
std::vector<std::shared_ptr<Record>> FindForgotten(const framework::FlightTableData& table,
                                                   const OwnRows& ownRows,
                                                   const std::vector<std::shared_ptr<Record>>& found,
                                                   Identity identity) {
  std::vector<std::shared_ptr<Record>> forgotten;
  for (const auto& [key, record] : ownRows) {
    const auto isIt = [&, &key = key](const auto& other) { return std::invoke(identity, *other) == key; };
    if (std::ranges::any_of(found, isIt)) continue;
    framework::FlightFaults::Log(
        engine::Format("{0} says nothing of {1}, so what the game came with counts", table.tableName, key));
    forgotten.push_back(record);
  }
  return forgotten;
}
// Where others may be left out on purpose, `isOwned` tells them apart.
template <class Record, class Identity>
std::vector<std::shared_ptr<Record>> ReadForgotten(const framework::FlightTableData& table,
                                                   const std::vector<std::shared_ptr<Record>>& found,
                                                   Identity identity,
                                                   bool (Record::*isOwned)() const = nullptr) {
  auto ownRows = ReadOwnRows<Record>(table, identity);
  if (isOwned) ownRows.RemoveIf([&](const auto&, const auto& row) { return !((*row).*isOwned)(); });
  return FindForgotten(table, ownRows, found, identity);
}

// For what may be there only once.
template <class K, class V>
void AddNew(engine::OrderedMap<K, V>& map, const K& key, V value) {
  if (map.Contains(key)) throw engine::FormatError(engine::Format("{0} is there twice", key));
  map[key] = std::move(value);
}

}  // namespace game
