#pragma once

#include <glm/vec2.hpp>

namespace engine {

// A flat picture on the graphics processor, its first row on top. Colours are multiplied by their alpha:
// blend them with (one, one minus source alpha). Needs an open window; outlives it harmlessly.
class Texture {
 public:
  // Takes over a texture that OpenGL knows by this number.
  Texture(unsigned id, glm::ivec2 size);
  ~Texture();
  Texture(const Texture&) = delete;
  Texture& operator=(const Texture&) = delete;

  // False once its window is closed.
  bool IsUsable() const;
  unsigned Id() const { return id_; }
  glm::ivec2 Size() const { return size_; }

 private:
  unsigned id_;
  glm::ivec2 size_;
  int life_;  // of the window that it belongs to
};

}  // namespace engine
