#pragma once

#include "engine/ui/RectPart.h"

namespace game {

// For what has to be read also while the interface around it is out of sight.
class AlwaysSeen : public engine::RectPart {
 public:
  static auto Fields() { return engine::NoFields<AlwaysSeen>(); }

  void Enter(engine::RectScope& scope) override { scope.opacity = 1; }
};

}  // namespace game
