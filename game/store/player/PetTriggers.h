#pragma once

#include "engine/scene/Component.h"

namespace game {

// Circles around the pet. Each stands on the object of an area, and tells the pet of whoever enters or leaves
// it.

// So near that it has arrived.
class PetStopTrigger : public engine::Component {
 public:
  static engine::FieldList<PetStopTrigger> Fields() { return {}; }
  void OnAreaEntered(engine::Body& other) override;
};

// Beyond it, it walks after the player.
class PetFollowByWalkingTrigger : public engine::Component {
 public:
  static engine::FieldList<PetFollowByWalkingTrigger> Fields() { return {}; }
  void OnAreaLeft(engine::Body& other) override;
};

// And beyond this one it runs.
class PetFollowByRunningTrigger : public engine::Component {
 public:
  static engine::FieldList<PetFollowByRunningTrigger> Fields() { return {}; }
  void OnAreaLeft(engine::Body& other) override;
};

}  // namespace game
