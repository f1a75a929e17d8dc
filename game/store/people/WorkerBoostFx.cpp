/*
 * Loads the effect of a boost once, copies it onto the worker and gives it back at the end. The
 * flag is set when loading starts, so Remove also works before the copy exists.
 */
#include "game/store/people/WorkerBoostFx.h"

#include "game/stage/AddressableLoadManager.h"

namespace game {

void WorkerBoostFx::Show(engine::Component& worker, const engine::TemplateRef& workerBoostFxRef) {
  // An empty reference returns before the flag is set, so Remove won't release what was never
  // loaded.
  if (!workerBoostFxRef || std::exchange(isFxLoaded, true)) return;
  ref_ = workerBoostFxRef;
  AddressableLoadManager::Instance().LoadSceneObject(
      ref_, {&worker, [this, &worker](const engine::Template& effect) {
               // The boost may have ended meanwhile, or a second one have begun.
               if (!isFxLoaded || workerBoostFxObj) return;
               workerBoostFxObj = &effect->Copy(&worker.Owner());
               // He may have started or stopped walking during the load.
               SetMoving(isMoving_);
             }});
}

void WorkerBoostFx::Remove() {
  if (!std::exchange(isFxLoaded, false)) return;
  if (workerBoostFxObj) workerBoostFxObj->Destroy();
  workerBoostFxObj = {};
  AddressableLoadManager::Instance().ReleaseSceneObject(ref_);
}

void WorkerBoostFx::SetMoving(bool isMoving) {
  isMoving_ = isMoving;
  if (workerBoostFxObj) workerBoostFxObj->SetActive(isMoving);
}

}  // namespace game
