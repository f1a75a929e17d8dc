/*
 * Initialises each station below its owner and, with FillsAll set, then fills those that are
 * processors. Other stations are only initialised.
 */
#include "game/store/StationStarter.h"

#include "game/store/ResourceProcessor.h"

namespace game {
namespace {

const engine::Registered<StationStarter> registered;

}  // namespace

void StationStarter::OnStart() {
  for (UnlockObject* station : Owner().FindAll<UnlockObject>()) {
    station->Init();
    auto* processor = dynamic_cast<ResourceProcessor*>(station);
    if (FillsAll && processor) processor->FillFullProducedItem();
  }
}

}  // namespace game
