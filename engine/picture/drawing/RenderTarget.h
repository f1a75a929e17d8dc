#pragma once

#include <glm/vec2.hpp>

namespace engine {

class Texture;

// Where a picture is drawn with smooth edges, before it goes where it is wanted.
class RenderTarget {
 public:
  explicit RenderTarget(glm::ivec2 size, int samples);
  ~RenderTarget();
  RenderTarget(const RenderTarget&) = delete;
  RenderTarget& operator=(const RenderTarget&) = delete;

  // Also false once its window has gone.
  bool Fits(glm::ivec2 size, int samples) const;
  void Bind() const;
  // Into the framebuffer that is bound for drawing.
  void Copy() const;
  void CopyTo(const Texture& texture) const;

 private:
  glm::ivec2 size_;
  int samples_;
  int life_;
  unsigned framebuffer_ = 0;
  mutable unsigned textureFramebuffer_ = 0;
  unsigned color_ = 0;
  unsigned depth_ = 0;
};

}  // namespace engine
