#include "game/store/UnlockObject.h"

namespace game {
namespace {

const engine::Registered<UnlockObject> registered;

}  // namespace
}  // namespace game
