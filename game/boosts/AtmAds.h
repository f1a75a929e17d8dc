#pragma once

#include "engine/scene/Component.h"

namespace game {

// A machine in a store that gives money for a video.
class AtmAds : public engine::Component {
 public:
  engine::Ref<engine::SceneObject> pathingTransform;  // where the player goes to use it

  static auto Fields() { return engine::Fields<&AtmAds::pathingTransform>(); }

  engine::SceneObject* PathingTransform() const { return pathingTransform.Get(); }
};

}  // namespace game
