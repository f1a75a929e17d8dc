/*
 * Packs small pictures into one texture on shelves, rows of fixed height that fill from left to
 * right. Add gets room from FindShelf, puts the picture into a frame and uploads it. No picture is
 * removed singly: when there is no room, the caller starts anew, and the places handed out before
 * no longer count.
 */
#include "engine/ui/drawing/Atlas.h"

#include <epoxy/gl.h>

namespace engine {

Atlas::Atlas(Kind kind) : kind_(kind) {
  MakeTexture();
}

void Atlas::MakeTexture() {
  GLuint id = 0;
  glGenTextures(1, &id);
  texture_ = std::make_unique<Texture>(id, glm::ivec2(size_));
  glBindTexture(GL_TEXTURE_2D, id);
  glTexStorage2D(GL_TEXTURE_2D, 1, kind_ == Kind::Alpha ? GL_R8 : GL_RGBA8, size_, size_);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
  glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
}

void Atlas::StartAnew() {
  constexpr int kLargest = 4096;
  shelves_.clear();
  // At 4096 the texture is kept, and its old pixels stay until new pictures overwrite them.
  if (size_ >= kLargest) return;
  size_ *= 2;
  MakeTexture();
}

// The lowest one that is high enough, and not much higher.
Atlas::Shelf* Atlas::FindShelf(const glm::ivec2& size) {
  Shelf* fitting = nullptr;
  for (Shelf& shelf : shelves_) {
    const bool hasRoom = shelf.height >= size.y && shelf.used + size.x <= size_;
    // For a height of 22 the limit is 27 + 4 = 31; a higher shelf is left for higher pictures.
    const bool isWaste = shelf.height > size.y * 5 / 4 + 4;
    if (hasRoom && !isWaste && (!fitting || shelf.height < fitting->height)) fitting = &shelf;
  }
  if (fitting) return fitting;
  const int bottom = shelves_.empty() ? 0 : shelves_.back().bottom + shelves_.back().height;
  // Up to a multiple of 4, so 22 makes a shelf of 24 that 23 fits too.
  const int height = (size.y + 3) / 4 * 4;
  if (bottom + height > size_ || size.x > size_) return nullptr;
  return &shelves_.emplace_back(Shelf{bottom, height, 0});
}

std::optional<glm::ivec2> Atlas::Add(const glm::ivec2& size, const void* pixels) {
  const glm::ivec2 framed = size + 2;
  Shelf* shelf = FindShelf(framed);
  if (!shelf) return std::nullopt;
  const glm::ivec2 place(shelf->used, shelf->bottom);
  shelf->used += framed.x;

  const size_t bytes = kind_ == Kind::Alpha ? 1 : 4;
  const size_t row = bytes * static_cast<size_t>(size.x);
  // Begins as zeros, so that linear filtering at the picture's edge meets nothing instead of a
  // neighbour.
  std::vector<uint8_t> frame(bytes * static_cast<size_t>(framed.x * framed.y));
  for (int y = 0; y < size.y; ++y) {
    std::copy_n(static_cast<const uint8_t*>(pixels) + row * static_cast<size_t>(y), row,
                &frame[bytes * static_cast<size_t>((y + 1) * framed.x + 1)]);
  }
  glBindTexture(GL_TEXTURE_2D, texture_->Id());
  // Rows of single bytes can have any length, while the default of 4 expects padding.
  glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
  glTexSubImage2D(GL_TEXTURE_2D, 0, place.x, place.y, framed.x, framed.y,
                  kind_ == Kind::Alpha ? GL_RED : GL_RGBA, GL_UNSIGNED_BYTE, frame.data());
  glPixelStorei(GL_UNPACK_ALIGNMENT, 4);
  return place + 1;
}

}  // namespace engine
