/*
 * Tells whether a place is taken up by the player and finds a free one near him. The search tries
 * points on a circle around him, keeps those that lie on the walk mesh and outside his shoulders,
 * and returns the cheapest.
 */
#include "game/store/people/PlaceBesidePlayer.h"

#include <cmath>
#include <glm/gtc/constants.hpp>
#include <limits>

#include "engine/walk/Footprint.h"
#include "engine/walk/WalkMesh.h"
#include "game/stage/MainCamera.h"
#include "game/store/player/MainPlayerController.h"

namespace game {

bool IsInsidePlayer(const glm::vec3& place) {
  constexpr float kShoulders = 1;
  const MainPlayerController* player = MainPlayerController::Instance();
  return player && engine::DistanceOnGround(place, player->Owner().Position()) < kShoulders;
}

bool IsTakenByPlayer(const glm::vec3& place) {
  // The first check holds only when there is a player, so the instance needs no second check.
  return IsInsidePlayer(place) && !MainPlayerController::Instance()->IsMoving();
}

glm::vec3 FindPlaceBesidePlayer(const glm::vec3& place) {
  constexpr int kDirections = 12;
  constexpr float kApart = 1.5f;
  constexpr float kOnMesh = 0.3f;
  // There must be a player when this is called.
  const MainPlayerController& player = *MainPlayerController::Instance();
  const MainCamera* camera = MainCamera::Instance();
  const glm::vec3 aside = camera ? camera->Owner().Right() : glm::vec3(1, 0, 0);
  const glm::vec3 ahead = player.PlayerModel()->Forward();
  glm::vec3 best = place;
  float least = std::numeric_limits<float>::max();
  for (int i = 0; i < kDirections; ++i) {
    const float angle = glm::two_pi<float>() * static_cast<float>(i) / kDirections;
    const glm::vec3 direction(std::cos(angle), 0, std::sin(angle));
    const auto ground = engine::WalkMesh::Nearest(player.Owner().Position() + direction * kApart, kOnMesh);
    if (!ground || IsInsidePlayer(ground.position)) continue;
    // Lower is better. If he walks straight away from the camera, a point 2 from the wanted place
    // costs 2 - 1 = 1 at his side, 1.5 behind him and 2.5 ahead of him.
    const float cost = glm::distance(ground.position, place) - std::abs(glm::dot(direction, aside)) +
                       0.5f * glm::dot(direction, ahead);
    if (cost >= least) continue;
    best = ground.position;
    least = cost;
  }
  // When no direction will do, this is still the place that was asked for.
  return best;
}

}  // namespace game
