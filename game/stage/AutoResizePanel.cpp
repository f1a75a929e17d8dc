/*
 * Takes a child in under the panel and gives the panel the size of the region around all its
 * children. A child that is set before the start is only remembered, and put in place by OnStart.
 */
#include "game/stage/AutoResizePanel.h"

namespace game {
namespace {

const engine::Registered<AutoResizePanel> registeredAutoResizePanel;

}  // namespace

void AutoResizePanel::OnStart() {
  isInit = true;
  InitTransform();
}

void AutoResizePanel::SetChildren(engine::SceneObject& child) {
  childTransform = &child;
  if (isInit) InitTransform();
}

void AutoResizePanel::InitTransform() {
  if (!childTransform) return;
  childTransform->SetParent(&Owner(), false);
  engine::Rect::Of(*childTransform).Position = {0, 0};
  ResizeToFitChildren();
}

void AutoResizePanel::ResizeToFitChildren() {
  engine::Region all;
  for (engine::SceneObject* child : Owner().Children()) {
    engine::Rect& rect = engine::Rect::Of(*child);
    rect.SettleAll();
    const engine::Region area = rect.ToAbove().Around(rect.Own());
    // The first area is taken as it is, so that what the region held to begin with has no part in
    // the result.
    const bool isFirst = child == Owner().Children().front();
    all = isFirst ? area : engine::Region{glm::min(all.min, area.min), glm::max(all.max, area.max)};
  }
  if (!all.IsEmpty()) RectTransform().Size = all.Size();
}

}  // namespace game
