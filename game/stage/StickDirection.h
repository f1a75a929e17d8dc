#pragma once

#include <glm/glm.hpp>

namespace engine {
class SceneObject;
}

namespace game {

// What a stick on the screen means to somebody who is seen from above.
class StickDirection {
 public:
  // How fast to go, from 0 to 1. The stick needn't be held at its rim for all of it.
  static float Strength(const glm::vec2& stick);
  // Where it points to on the ground, as that camera sees it: of length 1, or zero.
  static glm::vec3 Heading(const engine::SceneObject& camera, const glm::vec2& stick);
  // How it must be held to get from one place to another, around what stands between them.
  static glm::vec2 Towards(const engine::SceneObject& camera, const glm::vec3& from, const glm::vec3& place);
};

}  // namespace game
