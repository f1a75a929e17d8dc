#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/HeldAsset.h"

namespace game {

// What is seen on a worker while a boost makes him faster. It is loaded when it is first needed.
class WorkerBoostFx {
 public:
  void Show(engine::Component& worker, const engine::TemplateRef& workerBoostFxRef);
  void Remove();
  // It is seen only while he walks.
  void SetMoving(bool isMoving);

 private:
  engine::HeldTemplate effect_;
  engine::Ref<engine::SceneObject> workerBoostFxObj;
  bool isMoving_ = false;
};

}  // namespace game
