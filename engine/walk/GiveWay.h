#pragma once

#include <glm/glm.hpp>
#include <span>
#include <vector>

#include "engine/walk/GroundGrid.h"

namespace engine {

// One of many who walk on the same ground, as the others see it.
struct Walker {
  glm::vec2 position{0};
  glm::vec2 velocity{0};
  glm::vec2 wish{0};  // the velocity it would have if it were alone
  glm::vec2 goal{0};
  float toGoal = 0;  // along its way; infinite while the goal is far
  float radius = 0;
  float bottom = 0;
  float top = 0;
  float speed = 0;
  float acceleration = 0;
  int priority = 0;  // the lower, the less it gives way
  bool isWalking = false;
  // Goes its own way and minds nobody. Walkers go around it where that costs little time, and else through
  // it.
  bool isGuest = false;

  // What it keeps in mind from step to step.
  struct Mood {
    float delay = 0;          // for how many seconds it has hardly come forward
    bool isHemmedIn = false;  // between two walls, as in a doorway
    bool isInCrowd = false;
    bool isTooLate = false;  // somebody stands on its goal, and it stands before them
  } mood;
};

// Finds a velocity for each walker that comes near to its wish and lets everybody get past each other.
class GiveWay {
 public:
  void Step(std::span<Walker> walkers, float seconds);

 private:
  struct Choice {
    glm::vec2 velocity;
    Walker::Mood mood;
  };
  // Velocities with at least `least` along the normal are fine.
  struct Limit {
    glm::vec2 normal;
    float least;
  };

  Choice Choose(std::span<const Walker> walkers, const Walker& self, float seconds);
  void FindNeighbours(std::span<const Walker> walkers, const Walker& self);
  void MindOthers(const Walker& self, float seconds);
  bool MindWalls(const Walker& self);
  glm::vec2 NearestToWish(const Walker& self) const;
  static glm::vec2 Accelerate(const Walker& self, const glm::vec2& velocity, float seconds);
  bool IsInCrowd(const Walker& self) const;
  bool IsTooLate(const Walker& self) const;
  void Separate(std::span<Walker> walkers, float seconds) const;

  GroundGrid grid_{4};
  std::vector<Choice> chosen_;  // before anybody moves
  // Of the walker whose turn it is.
  std::vector<const Walker*> neighbours_;
  std::vector<Limit> limits_;
};

}  // namespace engine
