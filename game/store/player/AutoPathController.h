#pragma once

#include "engine/scene/FrameTask.h"
#include "engine/scene/SceneObject.h"

namespace engine {
class Agent;
}

namespace game {

class CharacterAnimationController;

// Walks the player to a place by himself. OnAutoPathFinishEvent follows when he has come or was stopped.
class AutoPathController : public engine::Object {
 public:
  AutoPathController(engine::SceneObject& player, engine::Ref<engine::SceneObject> playerModel)
      : gameObject(&player), model(std::move(playerModel)) {}
  ~AutoPathController() override;

  // While he walks already, he turns to the new place.
  void StartAutoPath(engine::SceneObject& place, CharacterAnimationController& animation);
  void StopAutoPath();

 private:
  void AddAgent();
  engine::FrameTask Walk();
  void Finish();

  engine::Ref<engine::SceneObject> gameObject;
  engine::Ref<engine::SceneObject> model;
  engine::Ref<engine::Agent> agent;  // only while he walks
  engine::Ref<CharacterAnimationController> animationController;
  engine::TaskHandle autoPathFrameTask;
  engine::Ref<engine::SceneObject> target;
};

}  // namespace game
