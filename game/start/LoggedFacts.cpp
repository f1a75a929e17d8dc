/*
 * Supplies the logged fact "load_scene_state": true while a LevelLoader instance exists.
 */
#include "game/services/LoggedEvent.h"
#include "game/start/LevelLoader.h"

namespace game {
namespace {

const LoggedFact isStoreLoaded{"load_scene_state", [] { return LevelLoader::Instance() != nullptr; }};

}  // namespace
}  // namespace game
