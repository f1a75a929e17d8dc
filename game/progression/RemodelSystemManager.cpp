#include "game/progression/RemodelSystemManager.h"

namespace game {

void RemodelSystemManager::UpdateStatus() {}

bool RemodelSystemManager::IsEnableAndUnlockRemodel() const {
  return false;
}

int RemodelSystemManager::GetStoreLevel(MapName) const {
  return 0;
}

}  // namespace game
