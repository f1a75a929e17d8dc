#include "game/tables/Limits.h"

#include "framework/FlightHelper.h"
#include "game/tables/FlightTable.h"

namespace game {

bool HasNode(std::string_view graph, std::string_view key) {
  const auto nodes = framework::FlightHelper::GetTableData(graph, /*showWarningLog=*/false);
  if (!nodes) return false;
  for (const framework::FlightRowData& node : *nodes) {
    const std::string* cell = node.Data().Find("node_key");
    if (cell && *cell == key) return true;
  }
  return false;
}

void RequireNode(const std::string& key) {
  if (!NodeKey().Allow(key)) throw engine::FormatError(NodeKey().Refusal(key));
}

bool IsColor(std::string_view text) {
  const auto parts = engine::Split(text, ',');
  return (parts.size() == 3 || parts.size() == 4) && std::ranges::all_of(parts, [](std::string_view part) {
           const auto number = engine::ParseNumber<float>(part);
           return number && *number >= 0 && *number <= 1;
         });
}

bool Limits::IsNode(std::string_view key) {
  const auto store = engine::ParseNumber<int>(key.substr(0, key.find('_')));
  return store && *store >= 1 &&
         HasNode(FlightTable::GetMapUnlockTable(static_cast<MapName>(*store - 1)), key);
}

}  // namespace game
