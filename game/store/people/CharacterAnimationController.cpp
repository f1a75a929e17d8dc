/*
 * Translates what a character does into parameters of its animator. Movement is sorted into stop,
 * walk, fast walk and run by limits that are fixed at the first call of DynamicMoving; the other
 * methods set one parameter each. Without an animator they do nothing, so callers needn't check.
 */
#include "game/store/people/CharacterAnimationController.h"

#include "engine/base/Random.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/Constant.h"

namespace game {
namespace {

const engine::Registered<CharacterAnimationController> registeredCharacterAnimationController;

constexpr int kPoses = 6;

}  // namespace

void CharacterAnimationController::OnCreated() {
  // One that is set already is kept.
  if (!_animator) _animator = Find<engine::Animator>();
}

// Once: whoever becomes faster later on runs faster, and doesn't walk at the speed at which he used to run.
void CharacterAnimationController::InitSpeeds() {
  if (std::exchange(isInit, true)) return;
  const MainPlayerController* player = MainPlayerController::Instance();
  // Without a player to ask, even a character that isn't an AI takes the AI's speed.
  baseMaxSpeed = isAI || !player ? aiBaseMaxSpeed
                                 : player->Speed() * RvBoosterConfigTable::GlobalMovementSpeedMultiplier();
  // With a top speed of 5 and a ratio of 0.4, fast walking starts at 2 and running at 4.
  baseFastWalkSpeed = baseMaxSpeed * speedLevelIntervalRatio;
  baseRunSpeed = baseFastWalkSpeed * 2;
}

void CharacterAnimationController::DynamicMoving(bool enable, float speed) {
  // Before the check for an animator, so the limits are fixed by the first call even if nothing is
  // shown.
  InitSpeeds();
  if (!_animator) return;
  // A speed right on a limit belongs to the faster state. When not enabled, the speed doesn't
  // matter.
  const MoveState state = !enable                     ? MoveState::STOP
                          : speed < baseFastWalkSpeed ? MoveState::WALK
                          : speed < baseRunSpeed      ? MoveState::FAST_WALK
                                                      : MoveState::RUN;
  _animator->SetInt("MoveState", static_cast<int>(state));
  // SitDown just sets this flag, so setting off has to clear it.
  if (enable) _animator->SetBool("Sitting", false);
  // Running beyond the top speed plays faster: 6 with a top speed of 4 gives 1.5. Slower runs stay
  // at 1, and so do the other states.
  _animator->Speed = state == MoveState::RUN ? std::max(speed / baseMaxSpeed, 1.0f) : 1;
}

void CharacterAnimationController::SitDown() {
  if (_animator) _animator->SetBool("Sitting", true);
}

void CharacterAnimationController::EnableHoldingItem(bool isHolding) {
  if (_animator) _animator->SetBool(Constant::HOLDING, isHolding);
}

void CharacterAnimationController::EnableCarMoving(bool isMoving) {
  if (_animator) _animator->SetBool("Moving", isMoving);
}

void CharacterAnimationController::PickUp() {
  if (_animator) _animator->SetTrigger("PickUp");
}

void CharacterAnimationController::EnableHoverboard(bool isRiding) {
  if (_animator) _animator->SetBool("SpeedBoost", isRiding);
}

void CharacterAnimationController::DoRandomPose() {
  // Starts at 1 because 0 stands for no pose, which is what ResetPose sets.
  if (_animator) _animator->SetInt("PoseIndex", engine::Random::Aside().Range(1, kPoses + 1));
}

void CharacterAnimationController::ResetPose() {
  if (_animator) _animator->SetInt("PoseIndex", 0);
}

// False as well when there is no animator, so waiting for a state would then not end.
bool CharacterAnimationController::IsInState(std::string_view name) const {
  return _animator && _animator->CurrentState() == name;
}

void CharacterAnimationController::SetAnimation(std::string_view name) {
  if (_animator) _animator->Play(name);
}

}  // namespace game
