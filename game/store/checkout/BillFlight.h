#pragma once

#include "engine/base/Curve.h"
#include "engine/scene/FrameTask.h"
#include "engine/scene/SceneObject.h"

namespace game {

// How picked-up bills fly: up into the air first, then to the player, wherever he has gone meanwhile. Each
// way takes half a second at most, and ends when the bill is gone.
class BillFlight {
 public:
  // `curve` goes from 0 to 1.
  static engine::FrameTask ToAir(engine::Ref<engine::SceneObject> bill, engine::Pose air,
                                 engine::Curve curve);
  static engine::FrameTask ToPlayer(engine::Ref<engine::SceneObject> bill);
};

}  // namespace game
