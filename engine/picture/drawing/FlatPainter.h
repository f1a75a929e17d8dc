#pragma once

#include <glm/mat4x4.hpp>
#include <vector>

#include "engine/picture/Picture.h"
#include "engine/picture/Shader.h"
#include "engine/picture/drawing/Records.h"

namespace engine {

class Frustum;
class Particles;
class Sprite;

// Draws the flat things of a picture, the farthest first: sprites, then what flies in the air.
class FlatPainter {
 public:
  FlatPainter();

  void Clear();
  void Add(const Sprite& sprite) { sprites_.push_back({&sprite, nullptr, 0, 0}); }
  void Add(Particles& particles) { particles_.push_back(&particles); }
  void Write(const Camera& camera, Records& records);

  // Takes the light from its caller.
  const Shader& ParticleShader() const { return particleShader_; }
  void Draw(const glm::mat4& view, Picture::Cost& cost);

 private:
  struct Placed {
    const Sprite* sprite;
    const Sprite* outermost;
    float distance;
    int record;
  };

  void WriteSprite(const Sprite& sprite, const Camera& camera, Records& records) const;
  void WriteParticles(Particles& particles, Records& records);
  void DrawSprites(const glm::mat4& view, Picture::Cost& cost);

  Shader spriteShader_;
  Shader particleShader_;
  unsigned noVertices_ = 0;
  glm::vec3 right_{1, 0, 0};
  glm::vec3 up_{0, 1, 0};
  std::vector<Placed> sprites_;
  std::vector<Particles*> particles_;
  int particleRecord_ = 0;
  int particleCount_ = 0;
};

}  // namespace engine
