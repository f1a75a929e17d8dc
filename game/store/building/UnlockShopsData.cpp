/*
 * Makes the marker known to the engine; it has neither fields nor behaviour.
 */
#include "game/store/building/UnlockShopsData.h"

namespace game {
namespace {

const engine::Registered<UnlockShopsData> registeredUnlockShopsData;

}  // namespace
}  // namespace game
