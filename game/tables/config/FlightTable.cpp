/*
 * Builds the names of tables that exist once for each map.
 */
#include "game/tables/config/FlightTable.h"

#include "engine/base/Text.h"

namespace game {
namespace {

std::string OfMap(std::string_view pattern, MapName map) {
  // Map values count from 0 and table names from 1, so value 0 gives Map1UnlockConfig.
  return engine::Format(pattern, static_cast<int>(map) + 1);
}

}  // namespace

std::string FlightTable::GetMapUnlockTable(MapName map) {
  return OfMap("Map{0}UnlockConfig", map);
}
std::string FlightTable::GetMapUpgradeTable(MapName map) {
  return OfMap("Map{0}UpgradeConfig", map);
}

}  // namespace game
