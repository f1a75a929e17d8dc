#include "game/tables/OwnTables.h"

#include "framework/FlightFaults.h"
#include "framework/FlightHelper.h"

namespace game {
namespace {

using framework::FlightRowData;
using framework::FlightTableData;

// The things of a store are numbered in their order, which a later table may change.
constexpr std::string_view kThing = "node_key";

const FlightRowData* FindThing(const FlightTableData& table, const std::string& thing) {
  for (const FlightRowData& row : table) {
    const std::string* cell = row.Data().Find(kThing);
    if (cell && *cell == thing) return &row;
  }
  return nullptr;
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
  const std::string* thing = row.Data().Find(kThing);
  const FlightRowData* found = thing ? FindThing(*own, *thing) : own->TryGetRowData(row.Key());
  return found == &row ? nullptr : found;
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
