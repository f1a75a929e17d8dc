#pragma once

#include "game/stage/MonoInstance.h"

namespace game {

// The machine in the store of a live event, which gives energy for a video.
class LEAtmAds : public MonoInstance<LEAtmAds> {
 public:
  engine::Ref<engine::SceneObject> pathingTransform;  // where the player goes to use it

  static auto Fields() { return engine::Fields<&LEAtmAds::pathingTransform>(); }

  engine::SceneObject* PathingTransform() const { return pathingTransform.Get(); }
};

}  // namespace game
