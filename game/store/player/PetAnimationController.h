#pragma once

#include "engine/motion/Animator.h"
#include "game/store/goods/ICarryingPose.h"

namespace game {

// Shows how a pet moves, and what it does while it waits.
class PetAnimationController : public engine::Component, public ICarryingPose {
 public:
  enum class PetMoveState { STOP = 0, WALK = 1, RUN = 2 };

  int idleStateNum = 1;                     // how many ways it has to pass the time
  engine::Ref<engine::Animator> _animator;  // that of the same object, when none is named

  static auto Fields() {
    return engine::Fields<&PetAnimationController::idleStateNum, &PetAnimationController::_animator>();
  }
  static engine::HandlerList Handlers();

  void DynamicMoving(PetMoveState moveState, float speed);
  void SetMoveState(PetMoveState moveState);
  void EnableHoldingItem(bool isHolding) override;
  // One way to pass the time is over: another begins.
  void OnIdleAnimationFinish();

  void OnCreated() override;

 private:
  PetMoveState currentMoveState = PetMoveState::STOP;
};

}  // namespace game
