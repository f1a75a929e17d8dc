#pragma once

#include "engine/scene/Component.h"

namespace game {

// Marks an object of a scene. Nothing in the game uses it yet.
class UnlockShopsData : public engine::Component {
 public:
  static engine::FieldList<UnlockShopsData> Fields() { return {}; }
};

}  // namespace game
