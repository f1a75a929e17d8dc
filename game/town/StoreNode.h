#pragma once

#include "engine/scene/Component.h"
#include "game/terms/MapName.h"

namespace game {

// The place before a store where its page comes up. The picture of its object is what the car's arrow looks
// for.
class StoreNode : public engine::Component {
 public:
  game::MapName MapName = game::MapName::None;
  int StoreIndex = 0;  // among those of the town
  // What everybody in the town sees once all is bought there.
  engine::Ref<engine::SceneObject> Trophy;
  // What stands over it until it is the player's.
  engine::Ref<engine::SceneObject> Closed;

  static engine::FieldList<StoreNode> Fields();

  // The player's car stands there.
  bool IsVisited() const { return isVisited; }

  // The trophy and the house say how far the store is now.
  void ShowProgress();

  void OnStart() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;

 private:
  void OnLeaveOverworld() { isLeavingOverworld = true; }

  bool isLeavingOverworld = false;
  bool isVisited = false;
};

}  // namespace game
