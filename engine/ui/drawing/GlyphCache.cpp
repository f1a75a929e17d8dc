/*
 * Turns letters into grey pixels with FreeType and keeps them in an atlas, each under its key.
 * Find looks the key up, or else has Draw load, widen and render the outline, and packs the
 * result. Null means a full atlas: StartAnew then voids all glyphs handed out, so what uses them
 * must be drawn first.
 */
#include "engine/ui/drawing/GlyphCache.h"

#include <ft2build.h>

#include "engine/ui/drawing/Font.h"
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_STROKER_H

namespace engine {
namespace {

struct Drawn {
  glm::ivec2 size{0};
  glm::ivec2 upperLeft{0};
  std::vector<uint8_t> pixels;  // lowest row first
};

FT_Pos FromQuarters(uint16_t quarters) {
  // FreeType counts 64ths of a pixel: 6 quarters, a pixel and a half, are 96.
  return quarters * 16;
}

void Widen(FT_Library library, FT_Glyph& glyph, uint16_t quarters) {
  FT_Stroker stroker = nullptr;
  if (FT_Stroker_New(library, &stroker) != 0) return;
  FT_Stroker_Set(stroker, FromQuarters(quarters), FT_STROKER_LINECAP_ROUND, FT_STROKER_LINEJOIN_ROUND, 0);
  // Puts the outer border in the glyph's place and frees the old outline.
  FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
  FT_Stroker_Done(stroker);
}

Drawn Draw(const GlyphCache::Key& key) {
  Drawn drawn;
  FT_Face face = key.font->Face();
  // At 72 dots to the inch a point is a pixel, so the key's size is one in pixels.
  FT_Set_Char_Size(face, 0, FromQuarters(key.size), 72, 72);
  if (FT_Load_Glyph(face, key.glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return drawn;
  FT_Glyph glyph = nullptr;
  if (FT_Get_Glyph(face->glyph, &glyph) != 0) return drawn;
  if (key.edge > 0) Widen(face->glyph->library, glyph, key.edge);
  FT_Vector origin{FromQuarters(key.shift), 0};
  // The shift is applied to the outline before it becomes pixels. On success `glyph` is the bitmap
  // and the outline is freed, so one FT_Done_Glyph serves both outcomes.
  if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, &origin, true) == 0) {
    const auto* picture = reinterpret_cast<FT_BitmapGlyph>(glyph);
    const FT_Bitmap& bitmap = picture->bitmap;
    drawn.size = {bitmap.width, bitmap.rows};
    drawn.upperLeft = {picture->left, picture->top};
    // From the last row, which is the lowest one. Rows may be padded, so the step is the pitch and
    // not the width.
    for (int y = drawn.size.y - 1; y >= 0; --y) {
      const uint8_t* row = bitmap.buffer + static_cast<std::ptrdiff_t>(y) * bitmap.pitch;
      drawn.pixels.insert(drawn.pixels.end(), row, row + bitmap.width);
    }
  }
  FT_Done_Glyph(glyph);
  return drawn;
}

}  // namespace

size_t GlyphCache::Hash::operator()(const Key& key) const {
  // Fields may overlap in the mix, as the map still compares whole keys.
  uint64_t mixed = reinterpret_cast<uintptr_t>(key.font) ^ uint64_t { key.glyph } << 40;
  mixed ^= uint64_t{key.size} << 24 ^ uint64_t { key.edge } << 4 ^ key.shift;
  mixed *= 0x9E3779B97F4A7C15;
  return static_cast<size_t>(mixed ^ mixed >> 32);
}

const GlyphCache::Glyph* GlyphCache::Find(const Key& key) {
  const auto found = glyphs_.find(key);
  if (found != glyphs_.end()) return &found->second;
  const Drawn drawn = Draw(key);
  Glyph glyph;
  // A blank takes no room in the atlas but is remembered with an empty area.
  if (!drawn.pixels.empty()) {
    const auto place = atlas_.Add(drawn.size, drawn.pixels.data());
    if (!place) return nullptr;
    // With the top at 10 and 13 rows, the lower edge is at -3, below the baseline.
    const glm::ivec2 lowerLeft = drawn.upperLeft - glm::ivec2(0, drawn.size.y);
    glyph = {{lowerLeft, lowerLeft + drawn.size}, atlas_.SourceOf(*place, drawn.size)};
  }
  return &glyphs_.emplace(key, glyph).first->second;
}

void GlyphCache::StartAnew() {
  atlas_.StartAnew();
  glyphs_.clear();
}

}  // namespace engine
