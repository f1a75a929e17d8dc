#pragma once

#include "engine/scene/Component.h"

namespace game {

// A place where a boost may lie. It counts while the player is inside its area.
class RandomRvBoostSpawnPoint : public engine::Component {
 public:
  bool isUsed = false;

  static engine::FieldList<RandomRvBoostSpawnPoint> Fields() { return {}; }

  void OnAreaEntered(engine::Body& visitor) override;
  void OnAreaLeft(engine::Body& visitor) override;
};

}  // namespace game
