#pragma once

#include "engine/scene/Component.h"

namespace game {

// Something at the player that the signs of the store let through while he runs. Where he stops he reads
// them.
class SeenThroughSigns : public engine::Component {
 public:
  void OnCreated() override;
  void OnSeen() override;

 private:
  float signsWhileRunning_ = 0;  // how much of them is still seen
  double lastLook_ = 0;
};

}  // namespace game
