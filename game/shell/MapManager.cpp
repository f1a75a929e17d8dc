/*
 * Hands its tune to the sound manager at the start, if there is one.
 */
#include "game/shell/MapManager.h"

#include "game/shell/SoundManager.h"

namespace game {
namespace {

const engine::Registered<MapManager> registered;

}  // namespace

void MapManager::OnStart() {
  if (auto* sounds = SoundManager::Instance()) sounds->SetTune(tune);
}

}  // namespace game
