#pragma once

#include "game/stage/ScaleAnimator.h"

namespace game {

// Lets a new item grow from nothing. Taken off, it leaves the item at its full size.
class ResourceScaler : public ScaleAnimator {
 public:
  static engine::FieldList<ResourceScaler> Fields() { return {}; }

  void OnEnabled() override;
};

}  // namespace game
