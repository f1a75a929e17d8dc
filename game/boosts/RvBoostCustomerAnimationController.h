#pragma once

#include "engine/motion/Animator.h"

namespace game {

// Moves whoever brings more customers: one thing after another while he waits, and turns while he works.
class RvBoostCustomerAnimationController : public engine::Component {
 public:
  engine::Ref<engine::Animator> animator;
  int idleStateNum = 1;  // the first values of "IdleState"
  int spinStateNum = 1;  // and the ones behind them

  static engine::FieldList<RvBoostCustomerAnimationController> Fields();
  static engine::HandlerList Handlers();

  void StartSpinning();
  void EnableWalk(bool isWalk);
  // Called by each clip at its end.
  void OnIdleAnimEnd();

  void OnCreated() override;

 private:
  bool isSpin = false;
};

}  // namespace game
