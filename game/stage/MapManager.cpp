#include "game/stage/MapManager.h"

namespace game {
namespace {

const engine::Registered<MapManager> registeredMapManager;

}  // namespace
}  // namespace game
