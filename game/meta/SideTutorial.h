#pragma once

#include "game/shell/MonoInstance.h"

namespace game {

// Teaches what the trash bin is for.
class SideTutorial : public MonoInstance<SideTutorial> {
 public:
  static engine::FieldList<SideTutorial> Fields() { return {}; }
};

}  // namespace game
