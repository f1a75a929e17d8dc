/*
 * Accepts the calls for growing, saving and loading without acting, so both item counts keep their
 * values; the worker condition is answered with false.
 */
#include "game/store/NaturalProducer.h"

namespace game {

void NaturalProducer::Init() {}
void NaturalProducer::GrowImmediately() {}
void NaturalProducer::FillFullProducedItem() {}
void NaturalProducer::OnCreated() {}
void NaturalProducer::StartProduce() {}
void NaturalProducer::SaveTotalCurrentProducedObjects() {}
void NaturalProducer::LoadLastProducedObjects() {}
void NaturalProducer::OnReturnProducedObjects(int) {}
bool NaturalProducer::IsHandleWorkerConditionMet(bool) const {
  return {};
}

}  // namespace game
