#include "game/store/deliveries/CarDeliveryConfigTable.h"

#include "game/growth/EnumValues.h"
#include "game/terms/MapName.h"

namespace game {

const engine::OrderedMap<MapName, std::string>& CarDeliveryConfigTable::UnlockNodeKeys() {
  CarDeliveryConfigTable& table = Instance();
  if (table.unlockNodeKeys_) return *table.unlockNodeKeys_;
  auto& keys = table.unlockNodeKeys_.emplace();
  const auto& data = table.Reader().TableData();
  if (!data) return keys;
  const auto add = [&](MapName map, int number) {  // a store without deliveries needn't be named
    const auto node =
        data->GetValue(engine::Format("Map{0}UnlockNode", number), framework::FlightColumns::VALUE,
                       std::string(), /*showWarningLog=*/false);
    if (!node.empty()) keys[map] = node;
  };
  for (const MapName map : EnumValues::Instance().MapNames()) add(map, static_cast<int>(map) + 1);
  add(MapName::LiveEvent, static_cast<int>(MapName::LiveEvent));
  return keys;
}

}  // namespace game
