#pragma once

#include "engine/scene/Component.h"

namespace game {

// Takes what the player carries and doesn't want.
class TrashBin : public engine::Component {
 public:
  static engine::FieldList<TrashBin> Fields() { return {}; }

  void ShowSideTutorialUi(bool /*isShown*/) {}
};

}  // namespace game
