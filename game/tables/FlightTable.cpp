#include "game/tables/FlightTable.h"

#include "engine/base/Text.h"

namespace game {

std::string FlightTable::GetMapUnlockTable(MapName map) {
  return engine::Format("Map{0}UnlockConfig", static_cast<int>(map) + 1);
}
std::string FlightTable::GetMapUpgradeTable(MapName map) {
  return engine::Format("Map{0}UpgradeConfig", static_cast<int>(map) + 1);
}
std::string FlightTable::GetLiveEventUnlockTable(const std::string& eventName) {
  return "LE_" + eventName + "MapUnlockConfig";
}
std::string FlightTable::GetLiveEventUpgradeTable(const std::string& eventName) {
  return "LE_" + eventName + "MapUpgradeConfig";
}

}  // namespace game
