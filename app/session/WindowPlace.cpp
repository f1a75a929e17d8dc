#include "app/session/WindowPlace.h"

#include <SDL.h>

#include <algorithm>
#include <cstdio>

#include "engine/base/Preferences.h"
#include "engine/base/Text.h"

namespace app {
namespace {

constexpr glm::ivec2 kShape{9, 16};
constexpr int kMostHeight = 1920;
constexpr int kLeastHeight = 480;
constexpr int kTitleHeight = 40;  // nobody tells how high it is before there is one
constexpr std::string_view kKey = "WindowPlace";

// Without bars and docks.
SDL_Rect FreePart(int screen) {
  SDL_Rect part{};
  if (SDL_GetDisplayUsableBounds(screen, &part) != 0) SDL_GetDisplayBounds(screen, &part);
  return part;
}

// A screen that was there yesterday may be gone.
bool IsOnScreen(const SDL_Rect& place) {
  for (int screen = 0; screen < SDL_GetNumVideoDisplays(); ++screen) {
    const SDL_Rect part = FreePart(screen);
    SDL_Rect seen;
    if (SDL_IntersectRect(&place, &part, &seen) && seen.w == place.w && seen.h == place.h) return true;
  }
  return false;
}

SDL_Rect LastPlace() {
  SDL_Rect place{};
  const std::string kept = engine::Preferences::GetText(kKey);
  const int read = std::sscanf(kept.c_str(), "%d %d %d %d", &place.x, &place.y, &place.w, &place.h);
  return read == 4 && place.w > 0 && place.h > 0 && IsOnScreen(place) ? place : SDL_Rect{};
}

}  // namespace

glm::ivec2 WindowPlace::FitInto(glm::ivec2 room) {
  const int height = std::min({room.y - kTitleHeight, room.x * kShape.y / kShape.x, kMostHeight});
  return glm::ivec2(std::max(height, kLeastHeight)) * kShape / kShape.y;
}

glm::ivec2 WindowPlace::FitScreen() {
  SDL_InitSubSystem(SDL_INIT_VIDEO);
  const SDL_Rect part = FreePart(0);
  return FitInto({part.w, part.h});
}

void WindowPlace::Restore() {
  SDL_Window* window = SDL_GL_GetCurrentWindow();
  if (!window) return;
  SDL_Rect place = LastPlace();
  if (place.w > 0) {
    SDL_SetWindowSize(window, place.w, place.h);
  } else {
    const SDL_Rect part = FreePart(SDL_GetWindowDisplayIndex(window));
    SDL_GetWindowSize(window, &place.w, &place.h);
    place.x = part.x + (part.w - place.w) / 2;
    place.y = part.y + (part.h + kTitleHeight - place.h) / 2;
  }
  SDL_PumpEvents();  // or its title isn't known yet, and it would come to stand that much lower
  SDL_SetWindowPosition(window, place.x, place.y);
}

void WindowPlace::Keep() {
  SDL_Window* window = SDL_GL_GetCurrentWindow();
  constexpr Uint32 kNotHis = SDL_WINDOW_MAXIMIZED | SDL_WINDOW_MINIMIZED | SDL_WINDOW_FULLSCREEN;
  if (!window || SDL_GetWindowFlags(window) & kNotHis) return;
  SDL_Rect place;
  SDL_GetWindowPosition(window, &place.x, &place.y);
  SDL_GetWindowSize(window, &place.w, &place.h);
  engine::Preferences::SetText(kKey, engine::Format("{0} {1} {2} {3}", place.x, place.y, place.w, place.h));
}

}  // namespace app
