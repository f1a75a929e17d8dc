#include "game/shell/MapManager.h"

namespace game {
namespace {

const engine::Registered<MapManager> registered;

}  // namespace
}  // namespace game
