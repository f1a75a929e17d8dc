/*
 * Keeps one shared Ref to whoever is steered, which Current turns into a plain pointer.
 */
#include "engine/scene/Steering.h"

#include "engine/base/PerRun.h"

namespace engine {
namespace {

PerRun<Ref<ISteered>> current;

}  // namespace

ISteered* ISteered::Current() {
  return current->Get();
}

void ISteered::SetCurrent(Ref<ISteered> steered) {
  *current = steered;
}

}  // namespace engine
