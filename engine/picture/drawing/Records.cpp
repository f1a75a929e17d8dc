#include "engine/picture/drawing/Records.h"

#include <epoxy/gl.h>

#include <algorithm>
#include <bit>
#include <cmath>

#include "engine/picture/Window.h"

namespace engine {
namespace {

constexpr int kWidth = 1024;  // the shaders know it too

}  // namespace

Records::~Records() {
  if (texture_ && life_ == Window::Life()) glDeleteTextures(1, &texture_);
}

void Records::Add(const glm::mat4& matrix) {
  for (int row = 0; row < 3; ++row) {
    rows_.push_back({std::bit_cast<uint32_t>(matrix[0][row]), std::bit_cast<uint32_t>(matrix[1][row]),
                     std::bit_cast<uint32_t>(matrix[2][row]), std::bit_cast<uint32_t>(matrix[3][row])});
  }
}

void Records::Bind(int unit) {
  if (life_ != Window::Life()) {
    texture_ = 0;
    height_ = 0;
    life_ = Window::Life();
  }
  const int height = std::max(1, (Count() + kWidth - 1) / kWidth);
  rows_.resize(static_cast<size_t>(height) * kWidth);
  glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
  if (height > height_) {
    if (texture_) glDeleteTextures(1, &texture_);
    height_ = std::max(height, height_ * 2);
    glGenTextures(1, &texture_);
    glBindTexture(GL_TEXTURE_2D, texture_);
    glTexStorage2D(GL_TEXTURE_2D, 1, GL_RGBA32UI, kWidth, height_);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_NEAREST);
  }
  glBindTexture(GL_TEXTURE_2D, texture_);
  glTexSubImage2D(GL_TEXTURE_2D, 0, 0, 0, kWidth, height, GL_RGBA_INTEGER, GL_UNSIGNED_INT, rows_.data());
  glActiveTexture(GL_TEXTURE0);
}

uint32_t PackColor(float r, float g, float b, float a) {
  const auto byte = [](float part) {
    return static_cast<uint32_t>(std::lround(std::clamp(part, 0.0f, 1.0f) * 255));
  };
  return byte(r) | byte(g) << 8 | byte(b) << 16 | byte(a) << 24;
}

}  // namespace engine
