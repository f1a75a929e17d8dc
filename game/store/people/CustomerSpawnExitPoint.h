#pragma once

#include "engine/scene/Component.h"

namespace game {

// A place where customers come into the world, or leave it.
class CustomerSpawnExitPoint : public engine::Component {
 public:
  bool isExit = false;
  bool isSpawn = false;
  bool isDrivingPoint = false;  // for those who come by car

  static auto Fields() {
    using P = CustomerSpawnExitPoint;
    return engine::Fields<&P::isExit, &P::isSpawn, &P::isDrivingPoint>();
  }

  void OnStart() override;
};

}  // namespace game
