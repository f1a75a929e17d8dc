/*
 * Moves a bill frame by frame in two separate tasks, one along a curve to a fixed pose, the other
 * after a moving player. Neither removes the bill at the end; that is left to whoever awaits them.
 */
#include "game/store/checkout/BillFlight.h"

#include <algorithm>
#include <glm/geometric.hpp>

#include "game/store/goods/ResourceItemTransformer.h"
#include "game/store/player/MainPlayerController.h"

namespace game {
namespace {

constexpr float MOVE_TO_AIR_TIME = 0.5f;
constexpr float MOVE_TO_PLAYER_TIME = 0.5f;

// Into his pocket, not to his feet.
constexpr glm::vec3 kPocket{0, 1.1f, 0};

}  // namespace

engine::FrameTask BillFlight::ToAir(engine::Ref<engine::SceneObject> bill, engine::Pose air,
                                    engine::Curve curve) {
  if (!bill) co_return;
  const glm::vec3 from = bill->Position();
  const glm::vec3 fromAngles = bill->Angles();
  glm::vec3 turn = engine::AnglesOf(air.rotation) - fromAngles;
  for (int axis = 0; axis < 3; ++axis) turn[axis] = ResourceItemTransformer::CalculateRotateAngle(turn[axis]);
  // The bill is checked again after every frame, since it may be destroyed during the wait.
  for (float elapsed = 0; bill && elapsed < MOVE_TO_AIR_TIME; elapsed += engine::Time::Delta()) {
    const float part = curve.At(elapsed / MOVE_TO_AIR_TIME);
    bill->SetPosition(from + (air.position - from) * part);
    bill->SetAngles(fromAngles + turn * part);
    co_await engine::NextFrame();
  }
}

engine::FrameTask BillFlight::ToPlayer(engine::Ref<engine::SceneObject> bill) {
  for (float elapsed = 0; bill && elapsed < MOVE_TO_PLAYER_TIME;) {
    const MainPlayerController* player = MainPlayerController::Instance();
    if (!player) co_return;
    const float seconds = engine::Time::Delta();
    elapsed += seconds;
    // Measured anew in each frame, because the player walks on while the bill flies.
    const glm::vec3 way = player->Owner().Position() + kPocket - bill->Position();
    const float length = glm::length(way);
    // The speed grows with time, from 10 units a second to 22 after a tenth of a second and 70
    // after half a second, so that the bill catches up with a running player.
    const float step = (120 * elapsed + 10) * seconds;
    // Near enough to be reached in this frame. This also keeps a length of 0 out of the division
    // below.
    if (length <= step) co_return;
    bill->SetPosition(bill->Position() + way * (step / length));
    co_await engine::NextFrame();
  }
}

}  // namespace game
