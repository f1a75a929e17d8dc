/*
 * Only registers `UnlockObject`; its `Init` does nothing unless a derived class overrides it.
 */
#include "game/store/goods/UnlockObject.h"

namespace game {
namespace {

const engine::Registered<UnlockObject> registeredUnlockObject;

}  // namespace
}  // namespace game
