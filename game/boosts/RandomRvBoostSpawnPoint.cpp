#include "game/boosts/RandomRvBoostSpawnPoint.h"

#include "game/boosts/RvBoostSpawnManager.h"
#include "game/store/player/MainPlayerController.h"

namespace game {
namespace {

const engine::Registered<RandomRvBoostSpawnPoint> registeredRandomRvBoostSpawnPoint;

}  // namespace

void RandomRvBoostSpawnPoint::OnAreaEntered(engine::Body& visitor) {
  auto* boosts = RvBoostSpawnManager::Instance();
  if (boosts && MainPlayerController::IsPlayer(visitor)) boosts->AddSpawnPoint(*this);
}

void RandomRvBoostSpawnPoint::OnAreaLeft(engine::Body& visitor) {
  auto* boosts = RvBoostSpawnManager::Instance();
  if (boosts && MainPlayerController::IsPlayer(visitor)) boosts->RemoveSpawnPoint(*this);
}

}  // namespace game
