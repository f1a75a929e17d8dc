#include "game/tables/Limits.h"

#include "framework/FlightHelper.h"
#include "game/tables/FlightTable.h"
#include "game/tables/OwnTables.h"
#include "game/terms/MapName.h"

namespace game {

namespace {

using Table = std::shared_ptr<const framework::FlightTableData>;

bool Has(const Table& graph, std::string_view key) {
  constexpr std::string_view kKey = "node_key";
  if (!graph) return false;
  for (const framework::FlightRowData& node : *graph) {
    const std::string* cell = FindRowWith(kKey, node).Data().Find(kKey);
    if (cell && *cell == key) return true;
  }
  return false;
}

Table FindGraph(std::string_view name) {
  return framework::FlightHelper::GetTableData(name, /*showWarningLog=*/false);
}
// A later table can't add to the scene. It may lack a thing, have a dead end there, and give way to this one.
Table FindOwnGraph(std::string_view name) {
  return framework::FlightHelper::GetBuiltInTable(name);
}

// Empty when no store can have such a thing.
std::string GraphOf(std::string_view key) {
  const auto store = engine::ParseNumber<int>(key.substr(0, key.find('_')));
  return store && *store >= 1 ? FlightTable::GetMapUnlockTable(static_cast<MapName>(*store - 1)) : "";
}

}  // namespace

bool HasNode(std::string_view graph, std::string_view key) {
  const Table own = FindOwnGraph(graph);
  return Has(own ? own : FindGraph(graph), key);
}

void RequireNode(const std::string& key) {
  if (!Has(FindOwnGraph(GraphOf(key)), key)) throw engine::FormatError(NodeKey().Refusal(key));
}
void RequireStore(int number) {
  if (number < 1 || number > static_cast<int>(MapName::CustomStore)) {
    throw engine::FormatError(engine::Format("there is no store {0}", number));
  }
}

bool IsColor(std::string_view text) {
  const auto parts = engine::Split(text, ',');
  return (parts.size() == 3 || parts.size() == 4) && std::ranges::all_of(parts, [](std::string_view part) {
           const auto number = engine::ParseNumber<float>(part);
           return number && *number >= 0 && *number <= 1;
         });
}

bool Limits::IsNode(std::string_view key) {
  const std::string graph = GraphOf(key);
  return Has(FindGraph(graph), key) && Has(FindOwnGraph(graph), key);
}

}  // namespace game
