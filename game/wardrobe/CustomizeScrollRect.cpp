/*
 * Passes a drag on to ScrollView only while IsStopDrag is false. Each call looks at it, so it can
 * also halt a drag midway.
 */
#include "game/wardrobe/CustomizeScrollRect.h"

namespace game {
namespace {

const engine::Registered<CustomizeScrollRect> registeredCustomizeScrollRect;

}  // namespace

void CustomizeScrollRect::OnDragBegan(const engine::Touch& touch) {
  if (!IsStopDrag) ScrollView::OnDragBegan(touch);
}

void CustomizeScrollRect::OnDragged(const engine::Touch& touch, const glm::vec2& moved) {
  if (!IsStopDrag) ScrollView::OnDragged(touch, moved);
}

}  // namespace game
