#pragma once

#include <glm/vec3.hpp>

namespace game {

// For those who make room for him: nobody fidgets where there is too little of it.
constexpr float kSecondsBetweenSteps = 0.3f;

// Whether somebody who stood there would stand in the player.
bool IsInsidePlayer(const glm::vec3& place);
// The same, and he has stopped there: whoever runs past is gone before anybody has made room.
bool IsTakenByPlayer(const glm::vec3& place);
// Where one can stand beside him: near that place, on a side where neither hides the other, and rather not
// where he is going.
glm::vec3 FindPlaceBesidePlayer(const glm::vec3& place);

}  // namespace game
