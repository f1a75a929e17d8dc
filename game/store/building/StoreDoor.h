#pragma once

#include "game/store/building/SwingDoor.h"

namespace game {

// The two leaves at the entrance of a store.
class StoreDoor : public SwingDoor {
 public:
  engine::Ref<engine::SceneObject> leftDoor;
  engine::Ref<engine::SceneObject> rightDoor;
  glm::vec3 leftDoorOpenAngles{0};
  glm::vec3 rightDoorOpenAngles{0};

  static engine::FieldList<StoreDoor> Fields();

 protected:
  void StandOpen() override;
};

}  // namespace game
