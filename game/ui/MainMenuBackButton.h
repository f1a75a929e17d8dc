#pragma once

#include "engine/scene/Component.h"

namespace game {

// Goes back from whatever popup uses it, and from the town to the store.
class MainMenuBackButton : public engine::Component {
 public:
  static engine::FieldList<MainMenuBackButton> Fields() { return {}; }

  // Off as long as anything lies over the popup that it belongs to.
  void SetInteractability(bool /*isInteractable*/) {}
};

}  // namespace game
