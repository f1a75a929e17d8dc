#include "game/store/UnlockShopsData.h"

namespace game {
namespace {

const engine::Registered<UnlockShopsData> registered;

}  // namespace
}  // namespace game
