#pragma once

#include "engine/ui/Icon.h"
#include "game/shell/MonoInstance.h"

namespace game {

// The catalogue of hats, outfits and pets, by their ids.
class CustomizeManager : public MonoInstance<CustomizeManager> {
 public:
  static engine::FieldList<CustomizeManager> Fields() { return {}; }

  // None for an id that isn't known.
  engine::IconRef GetOutfitIconRef(int /*id*/) const { return {}; }
  engine::IconRef GetHeadIconRef(int /*id*/) const { return {}; }
  engine::IconRef GetPetIconRef(int /*id*/) const { return {}; }
};

}  // namespace game
