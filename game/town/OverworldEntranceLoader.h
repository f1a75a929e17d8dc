#pragma once

#include "engine/scene/Assets.h"
#include "game/stage/MonoInstance.h"

namespace game {

class StaticPlayerCar;

// The way out of a store: the player's car, once it is parked there.
class OverworldEntranceLoader : public MonoInstance<OverworldEntranceLoader> {
 public:
  engine::TemplateRef carRef;
  engine::Ref<engine::SceneObject> carTransform;
  engine::Ref<engine::SceneObject> carNodeTransform;  // of the pad beside it

  static engine::FieldList<OverworldEntranceLoader> Fields();

  engine::SceneObject* CarNodeTransform() const { return carNodeTransform.Get(); }
  // Only once, however often it is asked for.
  void LoadCarObject();
  // Shows the player where it stands. What a purchase brings with it follows.
  void PlayCameraEvent();

  void OnStart() override;

 private:
  bool isLoaded = false;
};

}  // namespace game
