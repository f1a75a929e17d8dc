#include "engine/picture/Texture.h"

#include <epoxy/gl.h>

#include "engine/picture/Window.h"

namespace engine {

Texture::Texture(unsigned id, glm::ivec2 size) : id_(id), size_(size), life_(Window::Life()) {}

Texture::~Texture() {
  if (IsUsable()) glDeleteTextures(1, &id_);
}

bool Texture::IsUsable() const {
  return life_ != 0 && life_ == Window::Life();
}

}  // namespace engine
