#pragma once

#include "engine/motion/Animator.h"
#include "game/store/goods/ICarryingPose.h"
#include "game/wardrobe/IPosing.h"

namespace game {

// Shows how somebody moves and what he carries, by the parameters of his motion file. People walk, hurry or
// run as their speed asks for; cars only drive or stand.
class CharacterAnimationController : public engine::Component, public ICarryingPose, public IPosing {
 public:
  enum class MoveState { STOP = 0, WALK = 1, FAST_WALK = 2, RUN = 3, STATE_NUM = 4 };

  engine::Ref<engine::Animator> _animator;  // that of the same object, when none is named
  bool isAI = false;                        // he isn't steered by the player
  float aiBaseMaxSpeed = 12.5f;             // the speed at which such a one runs at an easy pace

  static auto Fields() {
    using C = CharacterAnimationController;
    return engine::Fields<&C::_animator, &C::isAI, &C::aiBaseMaxSpeed>();
  }

  void DynamicMoving(bool enable, float speed);
  void SitDown();  // until he moves again
  void EnableHoldingItem(bool isHolding) override;
  void EnableCarMoving(bool isMoving);
  void EnableHoverboard(bool isRiding);
  void PickUp();  // he reaches for something, or puts it down

  // For the mirror of the wardrobe.
  void DoRandomPose() override;
  void ResetPose() override;

  bool AnimatorExist() const { return static_cast<bool>(_animator); }
  bool IsInState(std::string_view name) const;
  void SetAnimation(std::string_view name);  // at once

  void OnCreated() override;

 private:
  void InitSpeeds();

  static constexpr float speedLevelIntervalRatio = 0.25f;

  bool isInit = false;
  float baseMaxSpeed = 0;
  float baseFastWalkSpeed = 0;
  float baseRunSpeed = 0;
};

}  // namespace game
