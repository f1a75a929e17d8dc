#pragma once

#include "game/stage/MonoInstance.h"

namespace game {

// Where a store has its entrance to a live event.
class LiveEventAccessManager : public MonoSingleton<LiveEventAccessManager> {
 public:
  engine::Ref<engine::SceneObject> accessTransform;

  static auto Fields() { return engine::Fields<&LiveEventAccessManager::accessTransform>(); }

  engine::SceneObject* PathingTransform() const { return accessTransform.Get(); }
};

}  // namespace game
