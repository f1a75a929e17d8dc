#include "game/tables/Limits.h"

#include "framework/FlightHelper.h"
#include "game/tables/FlightTable.h"

namespace game {

bool Limits::IsNode(std::string_view key) {
  const auto store = engine::ParseNumber<int>(key.substr(0, key.find('_')));
  if (!store || *store < 1) return false;
  const std::string graph = FlightTable::GetMapUnlockTable(static_cast<MapName>(*store - 1));
  const auto nodes = framework::FlightHelper::GetTableData(graph, /*showWarningLog=*/false);
  if (!nodes) return false;
  for (const framework::FlightRowData& node : *nodes) {
    const std::string* cell = node.Data().Find("node_key");
    if (cell && *cell == key) return true;
  }
  return false;
}

}  // namespace game
