/*
 * Ties a worker in the scene to his table row: InitHR keeps the row and enters him in it.
 * OnDestroyed releases the template if one was set.
 */
#include "game/store/HRWorkerController.h"

#include "game/shell/AddressableLoadManager.h"

namespace game {
namespace {

const engine::Registered<HRWorkerController> registered;

}  // namespace

void HRWorkerController::InitHR(const glm::vec3& /*awaitPoint*/, HRWorkerConfig::Row data) {
  workerData = std::move(data);
  // Tests workerData because data has been moved from; a worker without a row is entered nowhere.
  if (workerData) workerData->SetMapWorker(this);
}

void HRWorkerController::OnDestroyed() {
  if (ObjectRef) AddressableLoadManager::Instance().ReleaseSceneObject(ObjectRef);
}

}  // namespace game
