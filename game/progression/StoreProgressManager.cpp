#include "game/progression/StoreProgressManager.h"

namespace game {

int StoreProgressManager::GetStoreTotalUnlockedExpansionNum(MapName) {
  return 0;
}

}  // namespace game
