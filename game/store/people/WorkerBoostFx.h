#pragma once

#include "engine/scene/Assets.h"
#include "engine/scene/Component.h"

namespace game {

// What is seen on a worker while a boost makes him faster. It is loaded when it is first needed.
class WorkerBoostFx {
 public:
  void Show(engine::Component& worker, const engine::TemplateRef& workerBoostFxRef);
  void Remove();
  // It is seen only while he walks.
  void SetMoving(bool isMoving);

 private:
  engine::TemplateRef ref_;
  engine::Ref<engine::SceneObject> workerBoostFxObj;
  bool isFxLoaded = false;  // or on its way
  bool isMoving_ = false;
};

}  // namespace game
