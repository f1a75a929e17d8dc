#include "engine/picture/Texture.h"

#include <epoxy/gl.h>

#include <vector>

#include "engine/picture/Window.h"

namespace engine {

std::shared_ptr<Texture> Texture::FromPixels(glm::ivec2 size, std::span<const uint8_t> pixels) {
  std::vector<uint8_t> multiplied(pixels.begin(), pixels.end());
  for (size_t i = 0; i + 3 < multiplied.size(); i += 4) {
    for (size_t part = 0; part < 3; ++part) {
      multiplied[i + part] = static_cast<uint8_t>((multiplied[i + part] * multiplied[i + 3] + 127) / 255);
    }
  }
  GLuint id = 0;
  glGenTextures(1, &id);
  glBindTexture(GL_TEXTURE_2D, id);
  glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, size.x, size.y, 0, GL_RGBA, GL_UNSIGNED_BYTE, multiplied.data());
  glGenerateMipmap(GL_TEXTURE_2D);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
  return std::make_shared<Texture>(id, size);
}

Texture::Texture(unsigned id, glm::ivec2 size) : id_(id), size_(size), life_(Window::Life()) {}

Texture::~Texture() {
  if (IsUsable()) glDeleteTextures(1, &id_);
}

bool Texture::IsUsable() const {
  return life_ != 0 && life_ == Window::Life();
}

}  // namespace engine
