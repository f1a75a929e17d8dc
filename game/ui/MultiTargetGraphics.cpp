/*
 * Registers three component types with the engine, each through its own static object.
 */
#include "game/ui/MultiTargetGraphics.h"

namespace game {
namespace {

const engine::Registered<MultiTargetGraphics> registered;
const engine::Registered<MultiGraphicsButton> registeredButton;
const engine::Registered<MultiGraphicsMainMenuButton> registeredMainMenuButton;

}  // namespace
}  // namespace game
