/*
 * Registers the cash ring with the engine and lists its two references, the ring and the label, as
 * fields.
 */
#include "game/town/TownMapStoreTimerAnimationController.h"

namespace game {
namespace {

using Timer = TownMapStoreTimerAnimationController;

const engine::Registered<Timer> registeredTimer;

}  // namespace

engine::FieldList<Timer> Timer::Fields() {
  return engine::Fields<&Timer::timerFill, &Timer::cashText>();
}

}  // namespace game
