#include "game/store/people/WorkerBoostFx.h"

#include "engine/scene/Blueprint.h"

namespace game {

void WorkerBoostFx::Show(engine::Component& worker, const engine::TemplateRef& workerBoostFxRef) {
  if (effect_) return;
  effect_.Load(workerBoostFxRef, {&worker, [this, &worker](const engine::Template& effect) {
                                    workerBoostFxObj = &effect->Copy(&worker.Owner());
                                    SetMoving(isMoving_);
                                  }});
}

void WorkerBoostFx::Remove() {
  effect_.Release();
  if (workerBoostFxObj) workerBoostFxObj->Destroy();
  workerBoostFxObj = {};
}

void WorkerBoostFx::SetMoving(bool isMoving) {
  isMoving_ = isMoving;
  if (workerBoostFxObj) workerBoostFxObj->SetActive(isMoving);
}

}  // namespace game
