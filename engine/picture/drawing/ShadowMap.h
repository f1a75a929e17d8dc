#pragma once

#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>

#include "engine/picture/Visual.h"

namespace engine {

class Camera;

// The scene as the sun sees it: what it doesn't see lies in the shadow.
class ShadowMap {
 public:
  static constexpr int kSize = 2048;

  ShadowMap() = default;
  ~ShadowMap();
  ShadowMap(const ShadowMap&) = delete;
  ShadowMap& operator=(const ShadowMap&) = delete;

  // Covers what the camera sees of the ground and of what stands on it. As the camera moves, shadow edges
  // stay where they are.
  void Fit(const Camera& camera, const glm::vec3& sunlight);
  bool Sees(const Visual::Sphere& sphere) const;
  const glm::mat4& Matrix() const { return matrix_; }
  // The part of the texture that is in use.
  glm::vec2 Part() const { return glm::vec2(used_) / static_cast<float>(kSize); }

  void Begin();
  void BindTexture(int unit) const;

 private:
  glm::mat4 turn_{1};
  glm::mat4 matrix_{1};
  glm::vec3 least_{0};
  glm::vec3 greatest_{0};
  glm::ivec2 used_{0};
  unsigned framebuffer_ = 0;
  unsigned texture_ = 0;
  int life_ = 0;
};

}  // namespace engine
