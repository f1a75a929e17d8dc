#include "game/stage/LayoutElementFitter.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/Screen.h"

namespace game {
namespace {

const engine::Registered<LayoutElementFitter> registeredLayoutElementFitter;

}  // namespace

void LayoutElementFitter::FitToCanvasIgnoreScaler() {
  const engine::Canvas* canvas = engine::Canvas::Above(Owner());
  auto* element = Find<engine::LayoutElement>();
  if (!canvas || !element) return;
  const glm::vec2 screen = engine::Screen::Size() / canvas->ScaleFactor();
  if (fitWidth) element->PreferredWidth = screen.x;
  if (fitHeight) element->PreferredHeight = screen.y;
}

}  // namespace game
