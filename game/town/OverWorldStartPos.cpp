#include "game/town/OverWorldStartPos.h"

#include <algorithm>

namespace game {

engine::FieldList<OverWorldStartPos::OverworldStartTransform>
OverWorldStartPos::OverworldStartTransform::Fields() {
  return engine::Fields<&OverworldStartTransform::Store, &OverworldStartTransform::StartTransform>();
}

engine::FieldList<OverWorldStartPos> OverWorldStartPos::Fields() {
  return engine::Fields<&OverWorldStartPos::startTransformList>();
}

engine::SceneObject* OverWorldStartPos::GetStartTransform(MapName mapName) const {
  const auto found = std::ranges::find(startTransformList, mapName, &OverworldStartTransform::Store);
  return found == startTransformList.end() ? nullptr : found->StartTransform.Get();
}

}  // namespace game
