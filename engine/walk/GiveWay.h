#pragma once

#include <glm/glm.hpp>
#include <span>
#include <vector>

#include "engine/walk/GroundPoints.h"
#include "engine/walk/Walker.h"

namespace engine {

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

  GroundPoints places_{4};
  std::vector<Choice> chosen_;  // before anybody moves
  // Of the walker whose turn it is.
  std::vector<const Walker*> neighbours_;
  std::vector<Limit> limits_;
};

}  // namespace engine
