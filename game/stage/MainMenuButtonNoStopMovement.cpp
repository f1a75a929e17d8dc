#include "game/stage/MainMenuButtonNoStopMovement.h"

namespace game {
namespace {

const engine::Registered<MainMenuButtonNoStopMovement> registeredMainMenuButtonNoStopMovement;

}  // namespace
}  // namespace game
