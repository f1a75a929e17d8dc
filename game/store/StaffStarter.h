#pragma once

#include "engine/scene/Component.h"

namespace game {

// Sets the workers below it to work, and hires everybody whom the store's office can have, where the player
// doesn't do so.
class StaffStarter : public engine::Component {
 public:
  static engine::FieldList<StaffStarter> Fields() { return {}; }

  void OnStart() override;
};

}  // namespace game
