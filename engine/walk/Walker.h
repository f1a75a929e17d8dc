#pragma once

#include <glm/vec2.hpp>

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

}  // namespace engine
