#include "game/stage/RectTransformFitter.h"

#include "engine/ui/Rect.h"

namespace game {
namespace {

const engine::Registered<RectTransformFitter> registeredRectTransformFitter;

}  // namespace

void RectTransformFitter::OnStart() {
  engine::Rect::Of(Owner()).Size.y = 0;
}

}  // namespace game
