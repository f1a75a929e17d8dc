#include "game/store/stations/StationStarter.h"

#include "engine/base/Text.h"
#include "engine/scene/Facts.h"
#include "game/store/goods/ResourceItemTransformer.h"
#include "game/store/stations/FoodProcessor.h"

namespace game {
namespace {

const engine::Registered<StationStarter> registeredStationStarter;

}  // namespace

void StationStarter::OnStart() {
  engine::Facts::Add("flying", *this, [] { return std::to_string(ResourceItemTransformer::FlyingNum()); });
  for (UnlockObject* station : Owner().FindAll<UnlockObject>()) {
    station->Init();
    auto* processor = dynamic_cast<ResourceProcessor*>(station);
    if (!processor) continue;
    if (FillsAll) processor->FillFullProducedItem();
    TellStock(*processor);
  }
}

void StationStarter::TellStock(const ResourceProcessor& station) {
  const std::string& name = station.Owner().Name;
  engine::Facts::Add(name, station, [&station] { return std::to_string(station.ProducedItemNum()); });
  const auto* machine = dynamic_cast<const FoodProcessor*>(&station);
  if (!machine) return;
  for (const ConsumeObjectList& input : machine->consumeObjectLists) {
    engine::Facts::Add(engine::Format("{0}_{1}", name, input.ItemId), station, [machine, id = input.ItemId] {
      return std::to_string(machine->GetConsumedItemNum(id));
    });
  }
}

}  // namespace game
