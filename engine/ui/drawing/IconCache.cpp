/*
 * Renders SVG icons at the size asked for and keeps them in a colour atlas, by name and then size.
 * Find returns a kept one or has Draw make it. Null means a full atlas, an empty source a drawing
 * that failed. The sizes lie in a vector, so a later Find can make an earlier pointer invalid.
 */
#include "engine/ui/drawing/IconCache.h"

#include <SDL_image.h>

#include <memory>

#include "engine/base/Log.h"
#include "engine/scene/Content.h"

namespace engine {
namespace {

using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

uint32_t Premultiply(uint32_t pixel) {
  const uint32_t alpha = pixel >> 24;
  // The 127 rounds to the nearest: 150 at alpha 129 is 19350, which gives 76 instead of 75.
  const auto part = [&](int shift) { return ((pixel >> shift & 255) * alpha + 127) / 255 << shift; };
  return alpha << 24 | part(16) | part(8) | part(0);
}

// Lowest row first.
std::vector<uint32_t> Draw(const std::string& name, int size) {
  const std::string file = "icons/" + name + ".svg";
  const std::string text = Content::Read(file);
  // Reads straight from `text`, which has to outlive it.
  SDL_RWops* source = SDL_RWFromConstMem(text.data(), static_cast<int>(text.size()));
  const Surface drawn(IMG_LoadSizedSVG_RW(source, size, size), SDL_FreeSurface);
  SDL_RWclose(source);
  const Surface surface(drawn ? SDL_ConvertSurfaceFormat(drawn.get(), SDL_PIXELFORMAT_RGBA32, 0) : nullptr,
                        SDL_FreeSurface);
  if (!surface) throw ContentError(file, 1, "this is no drawing: " + std::string(IMG_GetError()));
  // Begins transparent, since a drawing that isn't square leaves part of it unfilled.
  std::vector<uint32_t> pixels(static_cast<size_t>(size) * static_cast<size_t>(size));
  for (int y = 0; y < std::min(size, surface->h); ++y) {
    const auto* row =
        reinterpret_cast<const uint32_t*>(static_cast<const char*>(surface->pixels) + y * surface->pitch);
    // Turns the rows over: at size 32 the top one goes to index 31 * 32 = 992.
    std::transform(row, row + std::min(size, surface->w), &pixels[static_cast<size_t>((size - 1 - y) * size)],
                   Premultiply);
  }
  return pixels;
}

}  // namespace

const IconCache::Icon* IconCache::Find(const std::string& name, int size, bool isRough) {
  auto& sizes = icons_[name];
  for (const Icon& icon : sizes) {
    // A rough 20 accepts a kept icon of up to 40, so it is shrunk to half at most.
    if (icon.size == size || (isRough && icon.size > size && icon.size <= size * 2)) return &icon;
  }
  std::vector<uint32_t> pixels;
  try {
    pixels = Draw(name, size);
  } catch (const ContentError& error) {
    if (sizes.empty()) Log::Error(error.what());
    // The blank is kept, so that the file isn't read again for this size.
    return &sizes.emplace_back(Icon{size, {}});
  }
  const auto place = atlas_.Add({size, size}, pixels.data());
  return place ? &sizes.emplace_back(Icon{size, atlas_.SourceOf(*place, {size, size})}) : nullptr;
}

void IconCache::StartAnew() {
  atlas_.StartAnew();
  icons_.clear();
}

}  // namespace engine
