/*
 * Sets up the stock as NaturalProducer does, then has it show this producer's own objects.
 */
#include "game/store/NaturalProducerWithUniqueItems.h"

namespace game {
namespace {

const engine::Registered<NaturalProducerWithUniqueItems> registered;

}  // namespace

void NaturalProducerWithUniqueItems::InitStock() {
  NaturalProducer::InitStock();
  producedObjects.ShowOwnObjects(uniqueProducedObjects);
}

}  // namespace game
