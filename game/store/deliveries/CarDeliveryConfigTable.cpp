#include "game/store/deliveries/CarDeliveryConfigTable.h"

#include "framework/FlightHelper.h"
#include "game/growth/EnumValues.h"
#include "game/terms/MapName.h"

namespace game {

const engine::OrderedMap<MapName, std::string>& CarDeliveryConfigTable::UnlockNodeKeys() {
  CarDeliveryConfigTable& table = Instance();
  if (table.unlockNodeKeys_) return *table.unlockNodeKeys_;
  auto& keys = table.unlockNodeKeys_.emplace();
  const auto& data = table.Reader().TableData();
  if (!data) return keys;
  const auto own = framework::FlightHelper::GetBuiltInTable(NAME);
  const auto add = [&](MapName map, int number) {  // a store without deliveries needn't be named
    const std::string key = engine::Format("Map{0}UnlockNode", number);
    const auto read = [&](const framework::FlightTableData& from) {
      return from.GetValue(key, framework::FlightColumns::VALUE, std::string(), /*showWarningLog=*/false);
    };
    if (read(FindTableWith(key, framework::FlightColumns::VALUE, *data)).empty()) return;
    // An event's store has its graph only while there is the event.
    const Limits limits = map == MapName::LiveEvent ? Limits() : NodeKey();
    keys[map] = table.Reader().GetValue(key, own ? read(*own) : "", limits);
  };
  for (const MapName map : EnumValues::Instance().MapNames()) add(map, static_cast<int>(map) + 1);
  add(MapName::LiveEvent, static_cast<int>(MapName::LiveEvent));
  return keys;
}

}  // namespace game
