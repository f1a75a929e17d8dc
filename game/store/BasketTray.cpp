#include "game/store/BasketTray.h"

namespace game {
namespace {

const engine::Registered<BasketTray> registered;

}  // namespace
}  // namespace game
