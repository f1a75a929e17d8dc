#include "game/tables/Rows.h"

#include "framework/FlightFaults.h"
#include "framework/FlightHelper.h"
#include "game/tables/FlightConfigTable.h"

namespace game {

std::shared_ptr<const framework::FlightTableData> FindTable(std::string_view name, bool mayBeMissing) {
  if (mayBeMissing) return framework::FlightHelper::GetTableData(name, /*showWarningLog=*/false);
  FlightConfigTable reader;
  reader.Parse(name);
  return reader.TableData();
}

void WalkRows(const framework::FlightTableData& table, RowKeys keys, const std::string& complaint,
              const std::function<void(const framework::FlightRowData& row, int place)>& use) {
  const auto guard = [&](const std::string& key, int place) {
    try {
      use(table.GetRowData(key), place);
    } catch (const std::exception& failure) {
      framework::FlightFaults::Log(complaint + key + ",error=" + failure.what());
    }
  };
  int place = 0;
  if (keys == RowKeys::Any) {
    for (const framework::FlightRowData& row : table) guard(row.Key(), place++);
  } else {
    const int first = keys == RowKeys::From1;
    int end = table.Count();
    for (int i = end; i < 2 * table.Count(); ++i) {  // those behind a key that is missing
      if (table.ContainsKey(std::to_string(first + i))) end = i + 1;
    }
    for (; place < end; ++place) guard(std::to_string(first + place), place);
  }
}

}  // namespace game
