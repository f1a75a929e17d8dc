/*
 * Goes through all rows of the worker table and calls RemoveMapWorker on each, whichever map it
 * belongs to.
 */
#include "game/store/HRSystemManager.h"

#include "game/tables/config/HRWorkerConfig.h"

namespace game {

void HRSystemManager::ClearAllMapWorkerReferences() {
  for (const HRWorkerConfig::Row& worker : HRWorkerConfig::Instance().AllWorkerData()) {
    worker->RemoveMapWorker();
  }
}

}  // namespace game
