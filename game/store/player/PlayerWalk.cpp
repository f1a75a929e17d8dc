#include "game/store/player/PlayerWalk.h"

#include "engine/picture/Particles.h"
#include "engine/picture/VirtualCamera.h"
#include "engine/walk/Mover.h"
#include "framework/EventCenter.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/growth/UpgradeManager.h"
#include "game/stage/StickDirection.h"
#include "game/store/StoreEvents.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/people/CharacterAnimationController.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

using engine::Component;
using engine::Time;

constexpr glm::vec3 kUp{0, 1, 0};
constexpr float kSmokeWait = 0.3f;
constexpr glm::vec3 inhandItemContorllerIncrement{0, 0, 0.3f};

// Within these times he is up to speed, stands, or has moved his hands, for the most part.
constexpr float kSetOffTime = 0.085f;
constexpr float kStopTime = 0.06f;
constexpr float kCarryTime = 0.07f;

float SpeedMultiplier() {
  return UpgradeManager::Instance().GetUpgradeMultiplier(UpgradeType::MOVE_MENT_SPEED);
}

}  // namespace

void PlayerWalk::Init() {
  mover_ = player_.Find<engine::Mover>();
  targetRot = player_.playerModel->Rotation();
  if (player_.smoke) smokeRate_ = player_.smoke->Rate;
}

bool PlayerWalk::IsGettingAhead() const {
  return isRunning && mover_ && glm::length(mover_->Velocity()) >= 1;
}

// ---- the stick

void PlayerWalk::Steer(const glm::vec2& stick) {
  _dynamicSpeed = StickDirection::Strength(stick);
  _movement = StickDirection::Heading(player_.followCamera->Owner(), stick);
  SetMoving(_movement != glm::vec3(0));
  if (isRunning) targetRot = glm::angleAxis(std::atan2(_movement.x, _movement.z), kUp);
  TurnModel();
}

void PlayerWalk::SetMoving(bool isMoving) {
  if (isMoving == std::exchange(isRunning, isMoving)) return;
  framework::EventCenter::PostEvent(OnPlayerUpdateMoveStateEvent{.IsMoving = isMoving});
}

glm::vec2 PlayerWalk::StickTowards(const glm::vec3& place) const {
  if (!player_.followCamera) return {0, 0};
  return StickDirection::Towards(player_.followCamera->Owner(), player_.Owner().Position(), place);
}

// ---- where he looks

void PlayerWalk::TurnModel() {
  if (!EnableFeatureTable::EnableNewMovement()) {
    player_.playerModel->SetRotation(targetRot);
  } else if (!rotateFrameTask) {
    player_.StartTask(rotateFrameTask, TurnSlowly());
  }
}

engine::FrameTask PlayerWalk::TurnSlowly() {
  const float quicker = (SpeedMultiplier() - 1) * GameConfigTable::RotationSpeedIncreaseRatio() + 1;
  const float duration = GameConfigTable::PlayerRotateSec() / quicker;
  engine::SceneObject& model = *player_.playerModel;
  for (float time = 0; time <= duration && glm::dot(model.Rotation(), targetRot) <= 0.999999f;) {
    co_await engine::NextFrame();
    time += Time::Delta();
    model.SetRotation(glm::slerp(model.Rotation(), targetRot, std::min(time / duration, 1.0f)));
  }
  model.SetRotation(targetRot);
}

void PlayerWalk::TurnToCamera() {
  if (isRunning || !player_.followCamera) return;
  const glm::vec3 view = player_.followCamera->Owner().Forward();
  targetRot = glm::angleAxis(std::atan2(-view.x, -view.z), kUp);
  TurnModel();
}

// The stick may be let go while he is led, when nobody listens to it.
void PlayerWalk::LetGo() {
  _movement = glm::vec3(0);
  SetMoving(false);
  Component::StopTask(rotateFrameTask);
  player_.playerModel->SetRotation(targetRot);
  DisableSmoke();
}

// ---- every frame

void PlayerWalk::Step(float seconds) {
  if (!mover_ || !mover_->IsRunning()) return;
  const float pace = player_.Speed() * SpeedMultiplier() *
                     RvBoosterConfigTable::GlobalMovementSpeedMultiplier() * _dynamicSpeed;
  const glm::vec3 wanted = _movement * (pace * Time::kFixedStep);
  velocity_ = glm::mix(wanted, velocity_, std::exp(-seconds / (isRunning ? kSetOffTime : kStopTime)));
  if (!isRunning && glm::length(velocity_) < 0.05f) velocity_ = glm::vec3(0);
  mover_->Move(velocity_);

  if (auto* animation = player_.AnimationController()) animation->DynamicMoving(isRunning, pace);
  isRunning && !player_.isAIEnable ? ShowSmoke() : DisableSmoke();
  EaseCarriedItems(seconds);
}

void PlayerWalk::ShowSmoke() {
  if (!player_.smoke) return;
  Component::StopTask(smokeFrameTask);
  player_.smoke->Rate = smokeRate_;
  player_.smoke->Owner().SetActive(true);
}

void PlayerWalk::DisableSmoke() {
  if (!player_.smoke || !player_.smoke->Owner().IsActiveSelf()) return;
  player_.smoke->Rate = 0;
  if (!smokeFrameTask) player_.StartTask(smokeFrameTask, HideSmoke());
}

engine::FrameTask PlayerWalk::HideSmoke() {
  co_await engine::Seconds(kSmokeWait);
  player_.smoke->Owner().SetActive(false);
}

void PlayerWalk::EaseCarriedItems(float seconds) {
  const glm::vec3 goal =
      player_.CarryItemPosition() + (isRunning ? inhandItemContorllerIncrement : glm::vec3(0));
  engine::SceneObject& carried = player_.InHandItems()->Owner();
  const glm::vec3 left = carried.LocalPosition() - goal;
  if (left == glm::vec3(0)) return;
  carried.SetLocalPosition(glm::length(left) < 1e-3f ? goal : goal + left * std::exp(-seconds / kCarryTime));
}

}  // namespace game
