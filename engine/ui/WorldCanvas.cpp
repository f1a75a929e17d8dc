#include "engine/ui/WorldCanvas.h"

#include "engine/picture/Camera.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Screen.h"

namespace engine {
namespace {

const Registered<WorldCanvas> registeredWorldCanvas;

constexpr float kFromEdge = 12;

// How far a region has to move so that it lies on the screen.
glm::vec2 WayInto(const Region& screen, const Region& region) {
  return glm::max(screen.min - region.min, glm::vec2(0)) - glm::max(region.max - screen.max, glm::vec2(0));
}

}  // namespace

float WorldCanvas::ScaleFactor() const {
  const Canvas* main = Interface::MainCanvas();
  return main ? main->ScaleFactor() : Canvas::ScaleFactor();
}

std::optional<Canvas::Start> WorldCanvas::Begin() {
  const Camera* camera = Camera::Main();
  if (!camera) return std::nullopt;
  const glm::vec3 spot = camera->ToScreen(Owner().Position());
  if (spot.z <= 0) return std::nullopt;
  const glm::vec2 scale = ScaleFactor() * glm::vec2(Owner().LocalScale());
  // Letters keep their sharpness when the whole canvas moves by whole pixels.
  glm::vec2 origin = glm::round(glm::vec2(spot));
  const Region screen{{0, 0}, Screen::Size()};
  if (StaysWhole && screen.Contains(origin)) {
    const Region own = Place().Own().Grown(kFromEdge);
    origin += glm::round(WayInto(screen, {origin + own.min * scale, origin + own.max * scale}));
  }
  constexpr int kBelowAll = -1000;
  return Start{
      {.place = {{scale.x, 0}, {0, scale.y}, origin}, .clip = screen, .order = Order.value_or(kBelowAll)},
      spot.z};
}

}  // namespace engine
