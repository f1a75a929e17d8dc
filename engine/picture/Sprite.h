#pragma once

#include <glm/vec2.hpp>
#include <glm/vec4.hpp>
#include <memory>

#include "engine/base/Color.h"
#include "engine/base/WrittenTypes.h"
#include "engine/picture/Visual.h"

namespace engine {

class Texture;

enum class Facing : uint8_t {
  Object,  // lies as its object is turned; with "turn 90 0 0" flat on the ground
  Camera,
};

// A flat picture in the world, or a plain plate with round corners where it has none: a bubble, the panel of
// a pad, a bar. Those below another one belong to it and are drawn over it.
class Sprite : public Visual {
 public:
  glm::vec2 Size{1, 1};
  glm::vec2 Pivot{0.5f,
                  0.5f};  // the point of it that stands at the object's place, from the lower left corner
  Color Tint{1, 1, 1, 1};
  float Rounding = 0;
  float Softness = 0;  // from how far within its edge it fades
  Facing Faces = Facing::Object;
  bool OnTop = false;  // never hidden by what stands before it
  int Order = 0;       // among those that belong together, the higher over the lower

  static auto Fields() {
    return Visual::Fields() +
           engine::Fields<&Sprite::Size, &Sprite::Pivot, &Sprite::Tint, &Sprite::Rounding, &Sprite::Softness,
                          &Sprite::Faces, &Sprite::OnTop, &Sprite::Order>();
  }

  // None for a plain plate. The area is that of the texture which is shown, from the upper left corner, in
  // parts of its size: pictures that share a texture are drawn together.
  void SetTexture(std::shared_ptr<const Texture> texture, const glm::vec4& area = {0, 0, 1, 1});
  const Texture* GetTexture() const { return texture_.get(); }
  const glm::vec4& TextureArea() const { return area_; }

  Sphere Extent() const override;

 private:
  std::shared_ptr<const Texture> texture_;
  glm::vec4 area_{0, 0, 1, 1};
};

}  // namespace engine
