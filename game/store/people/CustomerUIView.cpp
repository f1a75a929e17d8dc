/*
 * Runs the bubble over a customer: a plate with a line for each wanted good and two symbols. Lines
 * and symbols are switched through Show, which also decides anew whether the plate is visible, so
 * switching them directly would leave the plate wrong. Lines are made once and kept, and ResetUI
 * hides them for the next customer. Measure and Shift serve the spacing: one reports where the
 * bubble belongs, the other moves the plate away from there.
 */
#include "game/store/people/CustomerUIView.h"

#include <algorithm>

#include "engine/motion/Animator.h"
#include "engine/picture/Camera.h"
#include "engine/scene/Blueprint.h"
#include "engine/ui/Group.h"
#include "game/popups/UIManager.h"
#include "game/store/people/CustomerNeedUI.h"
#include "game/tables/UIConfigTable.h"

namespace game {
namespace {

const engine::Registered<CustomerUIView> registeredCustomerUIView;

}  // namespace

engine::FieldList<CustomerUIView> CustomerUIView::Fields() {
  using V = CustomerUIView;
  return engine::Fields<&V::canvas, &V::customerNeedUIRef, &V::customerNeedRoot, &V::endUiNeedObject,
                        &V::happyObject>();
}

void CustomerUIView::Init() {
  // An existing line is the sign that Init has been here before.
  if (!customerNeedUIs.empty()) return;
  uiTextFullColor = UIManager::ParseColor(UIConfigTable::CustomerUiTextFullColor());
  auto* group = canvas ? canvas->Find<engine::Group>() : nullptr;
  if (group) group->Alpha = UIConfigTable::CustomerUiAlpha();
  // One line is there from the beginning, so that SetCurrentUIForResourceNeed finds its index 0.
  AddCustomerNeed();
}

void CustomerUIView::AddCustomerNeed() {
  if (!customerNeedRoot) return;
  engine::SceneObject& line =
      engine::Blueprint::GetTemplate(customerNeedUIRef.Key)->Copy(customerNeedRoot.Get());
  line.SetSiblingIndex(0);  // the first one is the lowest
  customerNeedUIs.push_back(line.Find<CustomerNeedUI>());
  // Stays hidden until SetUIForResourceNeed gives it a good.
  Show(customerNeedUIs.back()->needRootObject, false);
}

void CustomerUIView::SetUIForResourceNeed(int index, int id, int amount) {
  // An index without a line is ignored, so callers who want more lines must call AddCustomerNeed
  // first.
  if (index >= ItemTypeNum() || !customerNeedUIs[index]) return;
  customerNeedUIs[index]->SetNeed(id, amount);
  Show(customerNeedUIs[index]->needRootObject, true);
}

void CustomerUIView::UpdateUIForAmount(int id, int amount) {
  for (const auto& line : customerNeedUIs) {
    // The line is found by its good, not by its index, and the first match is the only one to
    // change.
    if (!line || line->resourceId != id) continue;
    line->SetAmount(amount, uiTextFullColor);
    if (auto* plate = customerNeedRoot->Find<engine::Animator>()) plate->Play("Bump");
    return;
  }
}

void CustomerUIView::SetActivateEndObject(bool isActive) {
  Show(endUiNeedObject, isActive);
}

void CustomerUIView::SetActivateHappyObject(bool isActive) {
  Show(happyObject, isActive);
}

void CustomerUIView::DisableAllUiObject() {
  for (const auto& line : customerNeedUIs) {
    if (line) Show(line->needRootObject, false);
  }
}

void CustomerUIView::ResetUI() {
  DisableAllUiObject();
  SetActivateEndObject(false);
  SetActivateHappyObject(false);
}

// There is no plate without anything on it.
void CustomerUIView::Show(const engine::Ref<engine::SceneObject>& object, bool isShown) {
  // A missing object is no reason to leave: the plate is still worked out from the rest.
  if (object) object->SetActive(isShown);
  if (!customerNeedRoot) return;
  const auto isLineShown = [](const auto& line) {
    // Asks for the line's own switch. The plate above may be off just now, and has to come on
    // again for a line that was shown a moment ago.
    return line && line->needRootObject && line->needRootObject->IsActiveSelf();
  };
  customerNeedRoot->SetActive(std::ranges::any_of(customerNeedUIs, isLineShown) ||
                              (endUiNeedObject && endUiNeedObject->IsActiveSelf()) ||
                              (happyObject && happyObject->IsActiveSelf()));
}

// ---- beside others

bool CustomerUIView::IsSeen() const {
  return customerNeedRoot && customerNeedRoot->IsActive();
}

BubbleSpacing::Bubble CustomerUIView::Measure() const {
  const engine::Camera* camera = engine::Camera::Main();
  if (!camera || !canvas) return {};
  // Turns screen pixels into units of the interface: with a scale factor of 2, pixel 600 is at
  // 300.
  const glm::vec2 foot = glm::vec2(camera->ToScreen(canvas->Owner().Position())) / canvas->ScaleFactor();
  const glm::vec2 size = engine::Rect::Of(*customerNeedRoot).Extent() * canvas->Owner().LocalScale().x;
  // The foot is the lower edge, so the middle lies half the height above it: 50 higher for a
  // bubble of 100.
  return {foot + glm::vec2(0, size.y / 2), size};
}

// Needs canvas and plate without checking them, so it is meant for bubbles that are seen.
void CustomerUIView::Shift(const glm::vec2& shift, float part) {
  engine::Rect& plate = engine::Rect::Of(*customerNeedRoot);
  // Covers a part of what is left, so repeated calls come ever closer. At a canvas scale of 1 and
  // a part of 0.25, a plate at 0 with a shift of 40 goes to 10, then to 17.5.
  plate.Position += (shift / canvas->Owner().LocalScale().x - plate.Position) * part;
}

}  // namespace game
