#pragma once

#include <vector>

#include "game/store/goods/UnlockObject.h"

namespace game {

// The office that hires workers. They come in here, and each has a place where he waits for work.
class HRRoomControl : public UnlockObject {
 public:
  engine::Ref<engine::SceneObject> spawnPoint;
  engine::Ref<engine::SceneObject> helloPoint;  // where somebody new says who he is
  std::vector<engine::Ref<engine::SceneObject>> awaitPoints;

  static engine::FieldList<HRRoomControl> Fields();

  glm::vec3 SpawnPoint() const { return (spawnPoint ? *spawnPoint : Owner()).Position(); }
  glm::vec3 HelloPoint() const { return (helloPoint ? *helloPoint : Owner()).Position(); }
  // The next free place, which is taken from then on.
  glm::vec3 GetAwaitPosition();

  void OnCreated() override;
  void OnDestroyed() override;

 private:
  size_t takenAwaitPoints_ = 0;
};

}  // namespace game
