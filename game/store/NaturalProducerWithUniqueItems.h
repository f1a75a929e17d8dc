#pragma once

#include "game/store/NaturalProducer.h"

namespace game {

// One whose goods look each their own way while they grow: they stand there from the start, and are shown one
// by one.
class NaturalProducerWithUniqueItems : public NaturalProducer {
 public:
  ItemObjects uniqueProducedObjects;  // one for each slot

  static auto Fields() {
    return NaturalProducer::Fields() +
           engine::Fields<&NaturalProducerWithUniqueItems::uniqueProducedObjects>();
  }
};

}  // namespace game
