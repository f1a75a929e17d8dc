#pragma once

#include "game/store/stations/NaturalProducer.h"

namespace game {

// One whose goods grow each in its own place and its own way: they are in the scene from the start, and shown
// one after another.
class NaturalProducerWithUniqueItems : public NaturalProducer {
 public:
  ItemObjects uniqueProducedObjects;  // one for each slot

  static auto Fields() {
    return NaturalProducer::Fields() +
           engine::Fields<&NaturalProducerWithUniqueItems::uniqueProducedObjects>();
  }

 protected:
  void InitStock() override;
};

}  // namespace game
