#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/SceneObject.h"

namespace game {

// Not every day is like the others: `Thing` is there on one in `Every` days, by the player's calendar.
class SomeDays : public engine::Component {
 public:
  int Every = 3;
  engine::Ref<engine::SceneObject> Thing;

  static auto Fields() { return engine::Fields<&SomeDays::Every, &SomeDays::Thing>(); }

  void OnStart() override;
};

}  // namespace game
