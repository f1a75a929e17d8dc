#pragma once

#include <vector>

#include "engine/scene/Component.h"

namespace game {

class AccessPanel;

// The entrance to a live event. Whoever stays in it for a moment is taken to the event's store, and from
// there back to his own. Whoever has goods in his arms has to stay longer.
class LiveEventAccess : public engine::Component {
 public:
  engine::Ref<AccessPanel> accessPanel;                       // fills meanwhile
  std::vector<engine::Ref<engine::SceneObject>> storeObjSet;  // what is seen on the way there
  std::vector<engine::Ref<engine::SceneObject>> backObjSet;   // in the event's store
  std::vector<engine::Ref<engine::SceneObject>> townObjSet;   // and in the town

  static engine::FieldList<LiveEventAccess> Fields();

  void OnCreated() override;
  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;

 private:
  void OnEnterOverworld();

  bool isLeaving_ = false;
};

}  // namespace game
