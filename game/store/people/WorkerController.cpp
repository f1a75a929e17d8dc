/*
 * Moves a worker from step to step and keeps his speed up to date. StateTransition raises the step
 * number and starts GoOn, which lets ChooseNextState set the state and, a frame later, DoAction
 * carry it out; callbacks with an older number do nothing. Init comes first: it reads the agent's
 * own speeds once, and later changes are worked out from these.
 */
#include "game/store/people/WorkerController.h"

#include "framework/EventCenter.h"
#include "game/growth/GrowthEvents.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/growth/UpgradeManager.h"
#include "game/stage/StageEvents.h"
#include "game/store/people/CharacterAnimationController.h"
#include "game/store/people/NavAgentPriorityHandler.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/WeakDevice.h"

namespace game {

using framework::EventCenter;

engine::FieldList<WorkerController> WorkerController::Fields() {
  return CharacterController::Fields() +
         engine::Fields<&WorkerController::workerType, &WorkerController::workerBoostFxRef>();
}

void WorkerController::OnCreated() {
  CharacterController::OnCreated();
  if (!_animationController) _animationController = Owner().FindBelow<CharacterAnimationController>(true);
  EnableNavAgent(false);
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &WorkerController::OnEnterOverworld>(this);
  EventCenter::RegisterEvent<CleanReloadEvent, &WorkerController::OnEnterOverworld>(this);
  EventCenter::RegisterEvent<UpdateWorkerBuffEvent, &WorkerController::UpdateMovementSpeed>(this);
}

void WorkerController::OnStart() {
  if (_navMeshAgent) _navMeshAgent->AvoidancePriority = NavAgentPriorityHandler::GetCurrentPriority();
}

void WorkerController::OnDestroyed() {
  // He may go while a boost is on, and the loaded effect has to be released then too.
  boostFx_.Remove();
}

void WorkerController::Init(const glm::vec3& startPosition) {
  // Set before DoAction, since the first state walks him to this place.
  startPos = startPosition;
  SetWorkerSpeed();
  DoAction();
}

void WorkerController::OnEnterOverworld() {
  StopAllTasks();
  ++step_;  // goods that he was fetching may still come
}

// ---- steps

void WorkerController::StateTransition() {
  // Raised at once, not when the next step begins, so that a late callback can't end the same step
  // twice.
  ++step_;
  // At most one change of step is pending; a second would choose and act again.
  StopTask(nextStep_);
  StartTask(nextStep_, GoOn());
}

engine::FrameTask WorkerController::GoOn() {
  co_await engine::NextFrame();
  ChooseNextState();
  co_await engine::NextFrame();
  DoAction();
}

void WorkerController::ChooseNextState() {
  if (currentState == ActionState::MoveToStartPosition) {
    // Unless a subclass names another state, this one stays and he is sent to startPos again.
    currentState = GetNextStateAfterMovingToStartPosition();
  }
}

void WorkerController::DoAction() {
  if (currentState == ActionState::MoveToStartPosition) MoveToStartPosition();
  if (currentState == ActionState::Stand) Stand();
}

void WorkerController::MoveToStartPosition() {
  MoveCharacter(startPos, {}, EndOfStep());
}

void WorkerController::TurnTo(const glm::quat& rotation) {
  // Two turns at once would both set the rotation in each frame.
  StopTask(turn_);
  StartTask(turn_, Turn(rotation));
}

// Taken by value, because the task runs on after the caller's reference may be gone.
engine::FrameTask WorkerController::Turn(glm::quat rotation) {
  constexpr float kSeconds = 0.2f;
  const glm::quat start = Owner().Rotation();
  for (float elapsed = 0; elapsed < kSeconds; elapsed += engine::Time::Delta()) {
    Owner().SetRotation(glm::slerp(start, rotation, elapsed / kSeconds));
    co_await engine::NextFrame();
  }
  // The loop ends before the share reaches 1, so the exact rotation is set here.
  Owner().SetRotation(rotation);
}

// ---- speed

void WorkerController::SetUpgradeSpeed(float upgradeValue) {
  upgradeSpeedValue = upgradeValue;
  SetWorkerSpeed();
}

void WorkerController::SetWorkerSpeed() {
  InitSpeed();
  UpdateMovementSpeed();
}

void WorkerController::InitSpeed() {
  // Read only once: after a boost the agent's speed is already multiplied, and reading it again
  // would multiply it twice. Without an agent the flag stays false, which also keeps
  // UpdateMovementSpeed from using it.
  if (!_navMeshAgent || std::exchange(isSpeedInit, true)) return;
  speed = _navMeshAgent->Speed * GameConfigTable::WorkerMovementSpeedRatio();
  rotateSpeed = _navMeshAgent->AngularSpeed;
}

void WorkerController::UpdateMovementSpeed() {
  if (!isSpeedInit) return;  // he hasn't begun yet
  const UpgradeManager& upgrades = UpgradeManager::Instance();
  const float times = upgrades.GetUpgradeMultiplier(UpgradeType::WORKER_MOVEMENT_SPEED) * upgradeSpeedValue;
  _navMeshAgent->Speed = speed * RvBoosterConfigTable::GlobalMovementSpeedMultiplier() * times;
  // Turning gains only a share of the increase: at 2.4 times the speed and a ratio of 0.5 it is
  // 1.4 * 0.5 + 1 = 1.7 times as fast.
  _navMeshAgent->AngularSpeed =
      rotateSpeed * ((times - 1) * GameConfigTable::RotationSpeedIncreaseRatio() + 1);
  if (WeakDevice::Is()) return;
  if (upgrades.IsRvBoostActive(UpgradeType::WORKER_MOVEMENT_SPEED)) {
    boostFx_.Show(*this, workerBoostFxRef);
  } else {
    boostFx_.Remove();
  }
}

void WorkerController::EnableMoving(bool isEnable) {
  // A turn still going on would work against the rotation of the walk.
  StopTask(turn_);
  CharacterController::EnableMoving(isEnable);
  boostFx_.SetMoving(isEnable);
}

}  // namespace game
