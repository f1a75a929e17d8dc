/*
 * Builds the lines of a customer's wishes from a template and switches the objects around them on
 * and off. Init has to come first, as it reads the colour for a full count and adds the first
 * line. After that a line is filled by its index, but its amount is updated by resource id.
 * ResetUI hides the lines and does not destroy them, so they can be filled again.
 */
#include "game/store/CustomerUIView.h"

#include <algorithm>

#include "engine/scene/Blueprint.h"
#include "engine/ui/Widget.h"
#include "game/shell/UIManager.h"
#include "game/store/CustomerNeedUI.h"
#include "game/tables/config/UIConfigTable.h"

namespace game {
namespace {

const engine::Registered<CustomerUIView> registered;

void Show(const engine::Ref<engine::SceneObject>& object, bool isShown) {
  if (object) object->SetActive(isShown);
}

}  // namespace

engine::FieldList<CustomerUIView> CustomerUIView::Fields() {
  using V = CustomerUIView;
  return engine::Fields<&V::customerNeedUIRef, &V::customerNeedRoot, &V::endUiNeedObject, &V::happyObject>();
}

void CustomerUIView::Init() {
  // Lines that are already there mean a repeated call, which must not add another one.
  if (!customerNeedUIs.empty()) return;
  uiTextFullColor = UIManager::ParseColor(UIConfigTable::CustomerUiTextFullColor());
  AddCustomerNeed();
}

void CustomerUIView::AddCustomerNeed() {
  if (!customerNeedRoot) return;
  engine::SceneObject& line =
      engine::Blueprint::GetTemplate(customerNeedUIRef.Key)->Copy(customerNeedRoot.Get());
  line.SetSiblingIndex(0);  // the first one is the lowest
  // The list grows at its end while the objects are put in front, so the two orders run against
  // each other: of two lines, index 0 is the older and comes second among the siblings.
  customerNeedUIs.push_back(line.Find<CustomerNeedUI>());
  Show(customerNeedUIs.back()->needRootObject, false);
}

void CustomerUIView::SetUIForResourceNeed(int index, int id, int amount) {
  // No line is made here, so an index from ItemTypeNum() on is ignored; AddCustomerNeed has to be
  // called before.
  if (index < ItemTypeNum() && customerNeedUIs[index]) customerNeedUIs[index]->Show(id, amount);
}

void CustomerUIView::UpdateUIForAmount(int id, int amount) {
  for (const auto& line : customerNeedUIs) {
    // Ends at the first line with this id; an id that no line has changes nothing.
    if (line && line->resourceId == id) return line->SetAmount(amount, uiTextFullColor);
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

}  // namespace game
