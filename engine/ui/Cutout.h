#pragma once

#include "engine/ui/RectPart.h"

namespace engine {

// Of what is below it only that is seen which lies within its rectangle.
class Cutout : public RectPart {
 public:
  static auto Fields() { return engine::NoFields<Cutout>(); }

  void EnterBelow(RectScope& scope) override;
};

}  // namespace engine
