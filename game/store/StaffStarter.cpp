/*
 * Initialises the store, if there is one, then starts each worker below its owner from where he
 * stands. Last it unlocks office workers until no locked one is named, so each unlock must move
 * that answer on.
 */
#include "game/store/StaffStarter.h"

#include "game/shell/StoreManager.h"
#include "game/store/HRSystemManager.h"
#include "game/store/WorkerController.h"

namespace game {
namespace {

const engine::Registered<StaffStarter> registered;

}  // namespace

void StaffStarter::OnStart() {
  if (StoreManager* store = StoreManager::Instance()) store->Init();
  for (WorkerController* worker : Owner().FindAll<WorkerController>())
    worker->Init(worker->Owner().Position());
  HRSystemManager& office = HRSystemManager::Instance();
  while (const auto worker = office.GetNextLockedWorkerID()) office.UnlockWorker(*worker);
}

}  // namespace game
