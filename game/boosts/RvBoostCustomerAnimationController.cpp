#include "game/boosts/RvBoostCustomerAnimationController.h"

#include "engine/base/Random.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

const engine::Registered<RvBoostCustomerAnimationController> registeredRvBoostCustomerAnimationController;

}  // namespace

engine::FieldList<RvBoostCustomerAnimationController> RvBoostCustomerAnimationController::Fields() {
  using C = RvBoostCustomerAnimationController;
  return engine::Fields<&C::animator, &C::idleStateNum, &C::spinStateNum>();
}
engine::HandlerList RvBoostCustomerAnimationController::Handlers() {
  return engine::Handlers<&RvBoostCustomerAnimationController::OnIdleAnimEnd>();
}

void RvBoostCustomerAnimationController::OnCreated() {
  if (WeakDevice::Is() && animator) engine::SceneObject::Destroy(*animator);
}

void RvBoostCustomerAnimationController::StartSpinning() {
  EnableWalk(false);
  isSpin = true;
  OnIdleAnimEnd();
}

void RvBoostCustomerAnimationController::EnableWalk(bool isWalk) {
  if (animator) animator->SetBool("IsWalk", isWalk);
}

void RvBoostCustomerAnimationController::OnIdleAnimEnd() {
  const int first = isSpin ? idleStateNum : 0;
  const int count = isSpin ? spinStateNum : idleStateNum;
  if (animator) animator->SetInt("IdleState", engine::Random::Aside().Range(first, first + count));
}

}  // namespace game
