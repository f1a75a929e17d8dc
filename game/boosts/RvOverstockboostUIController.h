#pragma once

#include "engine/scene/Component.h"

namespace game {

// Offers to fill an empty shelf, above it.
class RvOverstockboostUIController : public engine::Component {
 public:
  static engine::FieldList<RvOverstockboostUIController> Fields() { return {}; }

  void Init(int /*itemId*/) {}
  bool IsShowingUI() const { return false; }
  void ShowUI() {}
  void OnBoostActivated() {}
  void OnPlayerEnter() {}
  void OnPlayerExit() {}
};

}  // namespace game
