#pragma once

#include "game/store/people/RestaurantServer.h"

namespace game {

class DriveThru;

// Stands at the window of a drive-thru and serves there. When there is nobody, or something is missing, he
// leaves it after a while to restock, and comes back.
class DriveThruWorker : public RestaurantServer {
 public:
  glm::vec3 standingAngles{0};  // at the window

  static engine::FieldList<DriveThruWorker> Fields();

  void Init(const glm::vec3& startPosition) override;

  // ---- told by the window
  void StartWaiting();
  void StopWaiting();

 protected:
  void MoveToStartPosition() override;
  void WaitForWork() override { StartWaiting(); }
  // He serves again, if he has left the window at all.
  ActionState GetNextStateWithoutTarget() const override { return ActionState::MoveToStartPosition; }
  bool IsServing(const FoodCounter& counter) const override;

 private:
  engine::Ref<DriveThru> targetDriveThru;
  engine::TaskHandle waitFrameTask;
};

}  // namespace game
