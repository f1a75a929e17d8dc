#pragma once

#include "engine/scene/Assets.h"
#include "game/progression/IWayOut.h"
#include "game/stage/MonoInstance.h"

namespace game {

class StaticPlayerCar;

// The way out of a store: the player's car, once it is parked there.
class OverworldEntranceLoader : public MonoInstance<OverworldEntranceLoader>, public IWayOut {
 public:
  engine::TemplateRef carRef;
  engine::Ref<engine::SceneObject> carTransform;
  engine::Ref<engine::SceneObject> carNodeTransform;  // of the pad beside it

  static engine::FieldList<OverworldEntranceLoader> Fields();

  engine::SceneObject* CarNodeTransform() const { return carNodeTransform.Get(); }
  void LoadCarObject() override;
  void PlayCameraEvent() override;
  void Celebrate(MapName opened) override;
  // It drives up anew. False as long as there is none.
  bool CallCar();

  void OnCreated() override;
  void OnStart() override;

 private:
  bool isLoaded = false;
  bool isCarCalled = false;  // before it was there
  engine::Ref<StaticPlayerCar> playerCar;
};

}  // namespace game
