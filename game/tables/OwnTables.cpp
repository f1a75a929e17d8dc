#include "game/tables/OwnTables.h"

#include "framework/FlightFaults.h"
#include "framework/FlightHelper.h"

namespace game {
namespace {

using framework::FlightRowData;
using framework::FlightTableData;

// Things are numbered in their order, which a later table may change. What tells them apart is the key that
// they have in their store, in one column or in two; empty where rows are no things.
std::string ThingOf(const FlightRowData& row) {
  if (const std::string* key = row.Data().Find("node_key")) return *key;
  const std::string* store = row.Data().Find("Store");
  const std::string* number = row.Data().Find("Key");
  return store && number ? *store + "_" + *number : "";
}

bool HasCell(const FlightTableData& table, std::string_view key, std::string_view column) {
  const FlightRowData* row = table.TryGetRowData(key);
  return row && row->Data().Contains(column);
}

bool HasColumn(const FlightTableData& table, std::string_view column) {
  for (const FlightRowData& row : table) {
    if (row.Data().Contains(column)) return true;
  }
  return false;
}

}  // namespace

std::shared_ptr<const FlightTableData> FindOwnTable(const FlightTableData& table) {
  const auto own = framework::FlightHelper::GetBuiltInTable(table.tableName);
  return own.get() == &table ? nullptr : own;
}

const FlightRowData* FindOwnRow(const FlightRowData& row) {
  const auto own = framework::FlightHelper::GetBuiltInTable(row.TableName());
  if (!own) return nullptr;
  const std::string thing = ThingOf(row);
  if (thing.empty()) {
    const FlightRowData* found = own->TryGetRowData(row.Key());
    return found == &row ? nullptr : found;
  }
  for (const FlightRowData& found : *own) {
    if (ThingOf(found) == thing) return &found == &row ? nullptr : &found;
  }
  return nullptr;
}

const FlightRowData& FindRowWith(std::string_view column, const FlightRowData& row) {
  if (row.Data().Contains(column)) return row;
  const FlightRowData* own = FindOwnRow(row);
  if (!own || !own->Data().Contains(column)) return row;
  framework::FlightFaults::Log(
      engine::Format("{0} has no column {1}, so what the game came with counts", row.TableName(), column));
  return *own;
}

const FlightTableData& FindTableWith(std::string_view key, std::string_view column,
                                     const FlightTableData& table) {
  if (HasCell(table, key, column) || HasColumn(table, column)) return table;
  const auto own = FindOwnTable(table);
  if (!own || !HasCell(*own, key, column)) return table;
  framework::FlightFaults::Log(
      engine::Format("{0} has no column {1}, so what the game came with counts", table.tableName, column));
  return *own;
}

}  // namespace game
