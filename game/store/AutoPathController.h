#pragma once

#include "engine/scene/Component.h"

namespace game {

class CharacterAnimationController;

// Walks the player to a place by himself. OnAutoPathFinishEvent follows when he has come or was stopped.
class AutoPathController : public engine::Object {
 public:
  AutoPathController(engine::SceneObject& player, engine::SceneObject& playerModel);

  // While he walks already, he turns to the new place.
  void StartAutoPath(engine::SceneObject& target, CharacterAnimationController& animationController);
  void StopAutoPath();
};

}  // namespace game
