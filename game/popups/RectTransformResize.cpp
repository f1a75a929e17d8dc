/*
 * Fits the target's width to the canvas on start or on enabling, as the flags ask, and leaves it
 * alone while there is no UIManager.
 */
#include "game/popups/RectTransformResize.h"

#include "game/popups/UIManager.h"

namespace game {
namespace {

const engine::Registered<RectTransformResize> registeredRectTransformResize;

}  // namespace

void RectTransformResize::ResizeUI() {
  const UIManager* interface = UIManager::Instance();
  if (!interface) return;
  const float widest = interface->canvasRoot().Width() - minCanvasDistance;
  const float width = targetRectTransform->Width();
  if (width > widest) {
    targetRectTransform->SetWidth(widest);
  } else if (width < widest && maxWidth > 0) {
    // With `widest` 900 and `maxWidth` 600, a width of 500 grows to 600.
    targetRectTransform->SetWidth(std::min(widest, maxWidth));
  }
}

void RectTransformResize::OnStart() {
  if (updateOnStart) ResizeUI();
}

void RectTransformResize::OnEnabled() {
  if (updateOnEnable) ResizeUI();
}

}  // namespace game
