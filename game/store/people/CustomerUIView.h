#pragma once

#include <vector>

#include "engine/base/Color.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Component.h"
#include "engine/ui/WorldCanvas.h"
#include "game/store/people/BubbleSpacing.h"

namespace game {

class CustomerNeedUI;

// The bubble over a customer: what he wants, that he is going to pay, or that he is glad.
class CustomerUIView : public engine::Component {
 public:
  // ---- set in the content
  engine::Ref<engine::WorldCanvas> canvas;
  engine::TemplateRef customerNeedUIRef;              // copied for every line
  engine::Ref<engine::SceneObject> customerNeedRoot;  // the plate, which holds them and the symbols
  engine::Ref<engine::SceneObject> endUiNeedObject;   // he has everything, and goes to pay
  engine::Ref<engine::SceneObject> happyObject;

  static engine::FieldList<CustomerUIView> Fields();

  // Once for every bubble; more often does nothing.
  void Init();

  int ItemTypeNum() const { return static_cast<int>(customerNeedUIs.size()); }
  void AddCustomerNeed();
  void SetUIForResourceNeed(int index, int id, int amount);
  void SetCurrentUIForResourceNeed(int id, int amount) { SetUIForResourceNeed(0, id, amount); }
  // So many of a good have been collected.
  void UpdateUIForAmount(int id, int amount);

  void SetActivateEndObject(bool isActive);
  void SetActivateHappyObject(bool isActive);
  void DisableAllUiObject();
  // For the next customer.
  void ResetUI();

  // ---- for BubbleSpacing, in units of the interface
  bool IsSeen() const;
  BubbleSpacing::Bubble Measure() const;
  // Goes that part of the way to a place beside its own.
  void Shift(const glm::vec2& shift, float part);

  void OnEnabled() override { BubbleSpacing::Join(*this); }
  void OnDisabled() override { BubbleSpacing::Leave(*this); }

 private:
  void Show(const engine::Ref<engine::SceneObject>& object, bool isShown);

  std::vector<engine::Ref<CustomerNeedUI>> customerNeedUIs;  // lines are kept for later customers
  engine::Color uiTextFullColor;
};

}  // namespace game
