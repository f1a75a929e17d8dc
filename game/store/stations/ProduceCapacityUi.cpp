/*
 * Registers the capacity sign with the engine, as its only task.
 */
#include "game/store/stations/ProduceCapacityUi.h"

namespace game {
namespace {

const engine::Registered<ProduceCapacityUi> registeredProduceCapacityUi;

}  // namespace
}  // namespace game
