#include "engine/ui/WorldCanvas.h"

#include "engine/picture/Camera.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Screen.h"

namespace engine {
namespace {

const Registered<WorldCanvas> registeredWorldCanvas;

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
  const glm::vec2 origin = glm::round(glm::vec2(spot));
  constexpr int kBelowAll = -1000;
  return Start{{.place = {{scale.x, 0}, {0, scale.y}, origin},
                .clip = {{0, 0}, Screen::Size()},
                .order = Order.value_or(kBelowAll)},
               spot.z};
}

}  // namespace engine
