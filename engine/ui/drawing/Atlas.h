#pragma once

#include <glm/vec2.hpp>
#include <memory>
#include <optional>
#include <vector>

#include "engine/picture/Texture.h"
#include "engine/ui/drawing/FlatTransform.h"

namespace engine {

// One texture that many small pictures share, so that they are drawn together.
class Atlas {
 public:
  enum class Kind { Alpha, Color };

  explicit Atlas(Kind kind);

  // Where the picture was put, with a pixel of nothing around it. None when there is no room left.
  std::optional<glm::ivec2> Add(const glm::ivec2& size, const void* pixels);
  // Forgets all pictures, and gets larger as long as graphics processors go along.
  void StartAnew();

  const Texture& GetTexture() const { return *texture_; }
  // In parts of the texture.
  Region SourceOf(const glm::ivec2& place, const glm::ivec2& size) const {
    return {glm::vec2(place) / static_cast<float>(size_),
            glm::vec2(place + size) / static_cast<float>(size_)};
  }

 private:
  struct Shelf {
    int bottom;
    int height;
    int used;
  };

  void MakeTexture();
  Shelf* FindShelf(const glm::ivec2& size);

  Kind kind_;
  int size_ = 1024;
  std::unique_ptr<Texture> texture_;
  std::vector<Shelf> shelves_;
};

}  // namespace engine
