#include "game/sounds/StoreTune.h"

#include "game/sounds/SoundManager.h"

namespace game {
namespace {

const engine::Registered<StoreTune> registeredStoreTune;

}  // namespace

void StoreTune::OnStart() {
  if (auto* sounds = SoundManager::Instance()) sounds->SetTune(Clip);
}

}  // namespace game
