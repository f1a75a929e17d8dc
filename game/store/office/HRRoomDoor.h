#pragma once

#include "game/store/building/SwingDoor.h"

namespace game {

// The door of the office.
class HRRoomDoor : public SwingDoor {
 public:
  engine::Ref<engine::SceneObject> doorPivot;
  glm::vec3 doorOpenAngles{0};

  static engine::FieldList<HRRoomDoor> Fields();

 protected:
  void StandOpen() override;
};

}  // namespace game
