#include "game/stage/MultiTargetGraphics.h"

namespace game {
namespace {

const engine::Registered<MultiTargetGraphics> registeredMultiTargetGraphics;
const engine::Registered<MultiGraphicsButton> registeredButton;
const engine::Registered<MultiGraphicsMainMenuButton> registeredMainMenuButton;

}  // namespace
}  // namespace game
