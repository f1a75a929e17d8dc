#pragma once

#include <glm/glm.hpp>

#include "engine/scene/FrameTask.h"
#include "engine/walk/Agent.h"

namespace game {

class MainPlayerController;

// Walks the player for the bot. A new way replaces the one he is on.
class AutoPlayWalk {
 public:
  // The tasks run on the host.
  explicit AutoPlayWalk(engine::Component& host) : host_(host) {}

  // From now on the player obeys, until he is let go or his store is left.
  void TakeOver(MainPlayerController& player);
  void LetGo();

  glm::vec3 PlayerPosition() const;

  void MoveCharacter(const glm::vec3& place);
  // Also over when he couldn't get there.
  bool IsMoving() const { return static_cast<bool>(moveFrameTask); }
  void Stop();
  // For whoever waits until something happens there: to be called again and again, as somebody may have stood
  // in his way.
  void StayAt(const glm::vec3& place);
  // To that place, and on once he has arrived.
  engine::FrameTask WalkTo(glm::vec3 place);

 private:
  void AddAgent();
  engine::FrameTask MoveCharacterRoutine(glm::vec3 place);
  engine::FrameTask UntilHeStands();
  // Something holds him still, as it would hold somebody at the stick.
  bool IsMovementInterrupted();
  void ShowMoving(bool isMoving);

  engine::Component& host_;
  engine::Ref<MainPlayerController> player_;
  engine::Ref<engine::Agent> navigationAgent;
  engine::TaskHandle moveFrameTask;
  glm::vec3 destination_{0};
};

}  // namespace game
