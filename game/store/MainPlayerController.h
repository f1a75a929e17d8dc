#pragma once

#include "engine/scene/Component.h"

namespace game {

// The character that the player steers.
class MainPlayerController : public engine::Component {
 public:
  // None where there is no such character.
  static MainPlayerController* Instance();

  static engine::FieldList<MainPlayerController> Fields() { return {}; }

  void OnCreated() override;

  // Counts anew how much can be carried.
  void SetPlayerInHandCapacity();
};

}  // namespace game
