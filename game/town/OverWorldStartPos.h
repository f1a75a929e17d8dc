#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "game/terms/MapName.h"

namespace game {

// Where the player's car stands when he comes out of a store.
struct OverWorldStartPos {
  struct OverworldStartTransform {
    MapName Store = MapName::None;
    engine::Ref<engine::SceneObject> StartTransform;
    static engine::FieldList<OverworldStartTransform> Fields();
  };

  std::vector<OverworldStartTransform> startTransformList;

  static engine::FieldList<OverWorldStartPos> Fields();

  // None for a store that has no such place.
  engine::SceneObject* GetStartTransform(MapName mapName) const;
};

}  // namespace game
