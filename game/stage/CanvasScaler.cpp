#include "game/stage/CanvasScaler.h"

#include "engine/ui/Screen.h"

namespace game {
namespace {

const engine::Registered<CanvasScaler> registeredCanvasScaler;

constexpr float kNarrow = 0.5f;  // the width in parts of the height

}  // namespace

void CanvasScaler::UpdateCanvasScaler() {
  const glm::vec2 screen = engine::Screen::Size();
  if (auto* canvas = Find<engine::Canvas>()) canvas->Match = screen.x / screen.y >= kNarrow ? 1 : 0.25f;
}

}  // namespace game
