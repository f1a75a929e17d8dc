#pragma once

#include <cstdint>
#include <unordered_map>

#include "engine/ui/drawing/Atlas.h"

namespace engine {

class Font;

// Letters as pixels, each drawn once for every size, and every quarter of a pixel that it may stand at.
class GlyphCache {
 public:
  struct Key {
    const Font* font;
    uint32_t glyph;
    uint16_t size;   // this and the others in quarters of a pixel
    uint16_t edge;   // how much wider it is to all sides
    uint16_t shift;  // to the right
    bool operator==(const Key&) const = default;
  };
  struct Glyph {
    Region area;  // in pixels, from the place on the baseline; empty for a blank
    Region source;
  };

  // None when there is no room left: draw what is waiting, start anew, and ask again.
  const Glyph* Find(const Key& key);
  void StartAnew();
  const Texture& GetTexture() const { return atlas_.GetTexture(); }

 private:
  struct Hash {
    size_t operator()(const Key& key) const;
  };

  Atlas atlas_{Atlas::Kind::Alpha};
  std::unordered_map<Key, Glyph, Hash> glyphs_;
};

}  // namespace engine
