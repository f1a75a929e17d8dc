#pragma once

#include "engine/walk/Area.h"
#include "game/boosts/RvBoostCustomerAnimationController.h"
#include "game/boosts/RvBoostObject.h"
#include "game/store/people/CharacterController.h"

namespace game {

// Somebody who knows many others. Until he is paid he waits like any other boost; then he goes to the
// entrance and dances there, as long as more customers come.
class RvBoostCustomer : public RvBoostObject {
 public:
  engine::Ref<engine::SceneObject> sfxObj;         // heard while he waits
  engine::Ref<engine::SceneObject> bottomRingObj;  // seen below him meanwhile
  engine::Ref<engine::Area> triggerCollider;
  engine::Ref<CharacterController> walker;
  engine::Ref<RvBoostCustomerAnimationController> animationController;

  static engine::FieldList<RvBoostCustomer> Fields();

  // He is at the entrance already.
  void OnSpawnAtStart();

  void OnStart() override;

 protected:
  void OnGetBoostReward(OnGetBoostRewardInStore& event) override;

 private:
  void BeginWork();
  void WalkToEntrance();
  void InitAgent();
  void OnBoostEnd();

  bool isInit = false;
  bool isSpinning = false;
};

}  // namespace game
