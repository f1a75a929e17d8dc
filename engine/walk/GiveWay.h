#pragma once

#include <glm/glm.hpp>
#include <vector>

#include "engine/walk/GroundGrid.h"

namespace engine {

// One of many who walk on the same ground, as the others see it.
struct Walker {
  glm::vec2 position{0};
  glm::vec2 velocity{0};
  glm::vec2 wish{0};  // the velocity that it would have if it were alone
  float radius = 0.6f;
  float speed = 0;
  float acceleration = 0;
  int priority = 50;
  bool isWalking = false;
  float stuck = 0;
};

// Finds a velocity for each walker that comes near to its wish and lets everybody get past each other.
class GiveWay {
 public:
  std::vector<Walker> Walkers;

  void Step(float seconds);

 private:
  struct HalfPlane {
    glm::vec2 normal;  // towards the velocities that are fine
    float offset;
  };

  void FindNeighbours(int index);
  glm::vec2 ChooseVelocity(int index, float seconds);
  void Separate(float seconds);

  GroundGrid grid_{4};
  std::vector<int> neighbours_;
  std::vector<HalfPlane> limits_;
  std::vector<glm::vec2> chosen_;
};

}  // namespace engine
