#include "game/store/player/PetAnimationController.h"

#include "engine/base/Random.h"
#include "game/tables/Constant.h"
#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

const engine::Registered<PetAnimationController> registeredPetAnimationController;

}  // namespace

engine::HandlerList PetAnimationController::Handlers() {
  return engine::Handlers<&PetAnimationController::OnIdleAnimationFinish>();
}

void PetAnimationController::OnCreated() {
  if (!_animator) _animator = Find<engine::Animator>();
}

void PetAnimationController::DynamicMoving(PetMoveState moveState, float speed) {
  currentMoveState = moveState;
  SetMoveState(moveState);
  if (!_animator) return;
  if (moveState == PetMoveState::STOP) {
    _animator->SetInt("IdleState", 0);
    _animator->Speed = 1;
  } else {
    const float easy = moveState == PetMoveState::WALK ? Constant::PET_WALK_SPEED : Constant::PET_RUN_SPEED;
    _animator->Speed = speed / (GameConfigTable::PetMovementSpeedRatio() * easy);
  }
}

void PetAnimationController::SetMoveState(PetMoveState moveState) {
  if (_animator) _animator->SetInt("MoveState", static_cast<int>(moveState));
}

void PetAnimationController::EnableHoldingItem(bool isHolding) {
  if (_animator) _animator->SetBool(Constant::HOLDING, isHolding);
}

void PetAnimationController::OnIdleAnimationFinish() {
  if (_animator && idleStateNum > 1) {
    _animator->SetInt("IdleState", engine::Random::Aside().Range(0, idleStateNum));
  }
}

}  // namespace game
