#include "game/ui/MainMenuBackButton.h"

namespace game {
namespace {

const engine::Registered<MainMenuBackButton> registered;

}  // namespace
}  // namespace game
