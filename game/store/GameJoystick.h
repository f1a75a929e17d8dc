#pragma once

#include "engine/ui/Joystick.h"

namespace game {

// The stick that the player steers with, and who keeps it still. Stands on the object of an engine::Joystick.
class GameJoystick : public engine::Component {
 public:
  static GameJoystick* Instance();

  static engine::FieldList<GameJoystick> Fields() { return {}; }

  // From -1 to 1 each; nothing while the player is to stand still.
  static glm::vec2 Value();

  // Each belongs to one part of the game, and holds until that lets go.
  static void OnShowPopUpLockMovement(bool isLocked);
  static void OnStartCameraLockMovement(bool isLocked);
  static void OnTutorialLockMovement(bool isLocked);
  static bool LockMovementCondition();

  void OnCreated() override;
};

}  // namespace game
