/*
 * Sets a store going in order: the store itself, the workers below this object, then the locked
 * workers of the office until it names no more.
 */
#include "game/store/people/StaffStarter.h"

#include "game/store/building/StoreManager.h"
#include "game/store/office/HRSystemManager.h"
#include "game/store/people/WorkerController.h"

namespace game {
namespace {

const engine::Registered<StaffStarter> registeredStaffStarter;

}  // namespace

void StaffStarter::OnStart() {
  if (StoreManager* store = StoreManager::Instance()) store->Init();
  // Where each one stands now becomes the place he returns to.
  for (WorkerController* worker : Owner().FindAll<WorkerController>())
    worker->Init(worker->Owner().Position());
  HRSystemManager& office = HRSystemManager::Instance();
  while (const auto worker = office.GetNextLockedWorkerID()) office.UnlockWorker(*worker);
}

}  // namespace game
