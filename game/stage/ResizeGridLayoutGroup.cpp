#include "game/stage/ResizeGridLayoutGroup.h"

namespace game {
namespace {

const engine::Registered<ResizeGridLayoutGroup> registeredResizeGridLayoutGroup;

}  // namespace

engine::FieldList<ResizeGridLayoutGroup> ResizeGridLayoutGroup::Fields() {
  using R = ResizeGridLayoutGroup;
  return engine::Fields<&R::layoutRectTransform, &R::gridLayoutGroup, &R::widthRatio, &R::heightRatio>();
}

// The panel has its size once the frame is over in which it appears.
engine::FrameTask ResizeGridLayoutGroup::Resize() {
  co_await engine::NextFrame();
  gridLayoutGroup->Cell =
      glm::vec2(layoutRectTransform->Width() * widthRatio, layoutRectTransform->Height() * heightRatio);
}

}  // namespace game
