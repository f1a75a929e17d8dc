#pragma once

#include "engine/scene/Component.h"

namespace game {

// Opens a store that nobody plays: sets the workers below it to work, and hires everybody whom its office can
// have.
class StaffStarter : public engine::Component {
 public:
  static engine::FieldList<StaffStarter> Fields() { return {}; }

  void OnStart() override;
};

}  // namespace game
