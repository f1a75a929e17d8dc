#include "engine/picture/Sprite.h"

#include "engine/picture/Texture.h"

namespace engine {
namespace {

const Registered<Sprite> registeredSprite;

}  // namespace

void Sprite::SetTexture(std::shared_ptr<const Texture> texture, const glm::vec4& area) {
  texture_ = std::move(texture);
  area_ = area;
}

// Around the pivot, since it may turn with the camera.
Visual::Sphere Sprite::Extent() const {
  const glm::vec3 scale = Owner().Scale();
  const glm::vec2 reach = glm::max(Pivot, 1.0f - Pivot) * Size * glm::vec2(scale);
  return {Owner().Position(), glm::length(reach)};
}

}  // namespace engine
