#include "game/growth/EnumValues.h"

#include "game/growth/StoreConfigTable.h"

namespace game {

const std::vector<MapName>& EnumValues::MapNames() {
  if (!mapNames_.empty()) return mapNames_;
  for (const auto& map : engine::EnumerationOf<MapName>().Members()) {
    if (static_cast<MapName>(map.value) > StoreConfigTable::Instance().LastMap()) break;
    mapNames_.push_back(static_cast<MapName>(map.value));
  }
  return mapNames_;
}

}  // namespace game
