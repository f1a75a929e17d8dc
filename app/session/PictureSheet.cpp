#include "app/session/PictureSheet.h"

#include <SDL_image.h>

#include <algorithm>
#include <memory>
#include <stdexcept>

namespace app {
namespace {

using Surface = std::unique_ptr<SDL_Surface, void (*)(SDL_Surface*)>;

}  // namespace

void SaveSheet(const std::vector<std::vector<std::string>>& rows, const std::string& file) {
  constexpr int kGap = 12;
  struct Piece {
    Surface surface;
    SDL_Rect place;
  };
  std::vector<Piece> pieces;
  SDL_Point size{0, kGap};
  for (const auto& row : rows) {
    SDL_Point next{kGap, size.y};
    for (const std::string& picture : row) {
      Surface surface(IMG_Load(picture.c_str()), SDL_FreeSurface);
      if (!surface) throw std::runtime_error(picture + " can't be read");
      const SDL_Rect place{next.x, next.y, surface->w, surface->h};
      next.x += place.w + kGap;
      size = {std::max(size.x, next.x), std::max(size.y, next.y + place.h + kGap)};
      pieces.push_back({std::move(surface), place});
    }
  }
  const Surface sheet(SDL_CreateRGBSurfaceWithFormat(0, size.x, size.y, 32, SDL_PIXELFORMAT_RGBA32),
                      SDL_FreeSurface);
  if (!sheet) throw std::runtime_error("There is no room for the sheet " + file);
  SDL_FillRect(sheet.get(), nullptr, SDL_MapRGBA(sheet->format, 255, 255, 255, 255));
  for (Piece& piece : pieces) SDL_BlitSurface(piece.surface.get(), nullptr, sheet.get(), &piece.place);
  constexpr int kQuality = 80;
  const bool isSaved = file.ends_with(".jpg") ? IMG_SaveJPG(sheet.get(), file.c_str(), kQuality) == 0
                                              : IMG_SavePNG(sheet.get(), file.c_str()) == 0;
  if (!isSaved) throw std::runtime_error(file + " can't be written");
}

}  // namespace app
