#include "game/store/stations/NaturalProducerWithUniqueItems.h"

namespace game {
namespace {

const engine::Registered<NaturalProducerWithUniqueItems> registeredNaturalProducerWithUniqueItems;

}  // namespace

void NaturalProducerWithUniqueItems::InitStock() {
  NaturalProducer::InitStock();
  producedObjects.ShowOwnObjects(uniqueProducedObjects);
}

}  // namespace game
