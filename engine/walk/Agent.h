#pragma once

#include <vector>

#include "engine/scene/Component.h"
#include "engine/walk/Route.h"
#include "engine/walk/Walker.h"

namespace engine {

// Walks its object to wherever it is sent, around what stands in the way, and gives way to others. Setting
// the object's position puts the agent there. While it is disabled it leaves the object alone, and nobody
// minds it: leave it enabled on somebody who should be walked around while standing.
//
//   agent.SetEnabled(true);
//   agent.SetDestination(shelf.Position());
//   co_await Until([&] { return !agent.IsPathPending() && agent.Velocity() == glm::vec3(0); });
class Agent : public Component {
 public:
  static constexpr bool kOnlyOne = true;

  float Speed = 7;
  float AngularSpeed = 650;  // degrees a second
  float Acceleration = 40;
  float StoppingDistance = 0.1f;
  float Radius = 0.6f;
  float Height = 2.4f;
  // Lifts the object off the ground. The mesh lies on the floor itself, so less than 0 changes nothing.
  float BaseOffset = 0;
  int AvoidancePriority = 50;  // from 0 to 99; the lower, the less it gives way
  bool TurnsAlongPath = true;

  static auto Fields() {
    return engine::Fields<&Agent::Speed, &Agent::AngularSpeed, &Agent::Acceleration, &Agent::StoppingDistance,
                          &Agent::Radius, &Agent::Height, &Agent::BaseOffset, &Agent::AvoidancePriority,
                          &Agent::TurnsAlongPath>();
  }

  // The path is found in the next frame, or once the agent is enabled; until then an earlier walk goes on.
  void SetDestination(const glm::vec3& destination);
  bool IsPathPending() const { return isPending_; }
  // Partial: the destination can't be reached, and the path leads as near to it as one gets.
  PathStatus GetPathStatus() const { return status_; }
  // From the agent on; none when it has nowhere to go.
  std::vector<glm::vec3> Corners() const;
  // Along the path. Infinite while there is none yet, and 0 once it has arrived, also when it stopped short
  // of somebody who stands on the spot.
  float RemainingDistance() const;
  // Exactly zero when it has arrived or has nowhere to go, and at no other time.
  const glm::vec3& Velocity() const { return velocity_; }

  void OnEnabled() override;
  void OnDisabled() override;

 private:
  friend class Crowd;

  // What the crowd asks of it once a frame, and then for each step of the frame.
  void Prepare();
  void SearchAgain();
  Walker Describe(float seconds);
  void Follow(const Walker& walker, float seconds);
  void EndFrame();

  bool IsMovedByOthers() const { return Owner().Position() != written_; }
  void StandOnMesh();
  void FindRoute();
  void Write();
  void Turn(float seconds);

  Route route_;
  Walker::Mood mood_;
  glm::vec3 destination_{0};
  glm::vec3 velocity_{0};
  glm::vec3 written_{0};     // where it put its object last
  int64_t requestedIn_ = 0;  // the frame
  int meshVersion_ = -1;
  PathStatus status_ = PathStatus::Complete;
  bool isPending_ = false;
  bool isOnMesh_ = false;
  bool isWalking_ = false;
  bool isAhead_ = false;  // of its object, which follows at the end of the frame's steps
};

}  // namespace engine
