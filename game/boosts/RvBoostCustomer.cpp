#include "game/boosts/RvBoostCustomer.h"

#include "framework/EventCenter.h"
#include "game/boosts/BoostsEvents.h"
#include "game/boosts/RvBoostSpawnManager.h"
#include "game/boosts/StoreEntrance.h"
#include "game/growth/GrowthEvents.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/store/people/NavAgentPriorityHandler.h"
#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<RvBoostCustomer> registeredRvBoostCustomer;

}  // namespace

engine::FieldList<RvBoostCustomer> RvBoostCustomer::Fields() {
  using C = RvBoostCustomer;
  return RvBoostObject::Fields() + engine::Fields<&C::sfxObj, &C::bottomRingObj, &C::triggerCollider,
                                                  &C::walker, &C::animationController>();
}

void RvBoostCustomer::OnStart() {
  EventCenter::RegisterEvent<OnCustomerBoostEnd, &RvBoostCustomer::OnBoostEnd>(this);
  // One who works already is nothing that lies about.
  if (!isSpinning) RvBoostObject::OnStart();
}

void RvBoostCustomer::OnSpawnAtStart() {
  BeginWork();
  animationController->StartSpinning();
}

void RvBoostCustomer::BeginWork() {
  isSpinning = true;
  Owner().Name = "Dancer";
  sfxObj->SetActive(false);
  bottomRingObj->SetActive(false);
  triggerCollider->SetEnabled(false);
}

void RvBoostCustomer::OnGetBoostReward(OnGetBoostRewardInStore& event) {
  if (event.Type != type || isSpinning) return;
  StopAutoDestroy();
  if (auto* boosts = RvBoostSpawnManager::Instance()) boosts->OnBoostHidden();
  FreeSpawnPoint();
  BeginWork();
  if (takenParticle) takenParticle->Play();
  WalkToEntrance();
}

void RvBoostCustomer::WalkToEntrance() {
  const StoreEntrance* entrance = StoreEntrance::Instance();
  if (!entrance) return;
  InitAgent();
  animationController->EnableWalk(true);
  const engine::SceneObject& place = entrance->Owner();
  walker->MoveCharacter(place.Position(), place.Angles(),
                        {this, [this] { animationController->StartSpinning(); }});
}

void RvBoostCustomer::InitAgent() {
  engine::Agent* agent = walker->_navMeshAgent.Get();
  if (std::exchange(isInit, true) || !agent) return;
  const float ratio = GameConfigTable::CustomerMovementSpeedRatio();
  agent->AvoidancePriority = NavAgentPriorityHandler::GetCurrentPriority();
  agent->Speed *= RvBoosterConfigTable::GlobalMovementSpeedMultiplier() * ratio;
  agent->AngularSpeed *= ratio;
}

void RvBoostCustomer::OnBoostEnd() {
  if (!isSpinning) return;
  if (auto* boosts = RvBoostSpawnManager::Instance()) boosts->RemoveShowingOrActivatedBoost(type);
  Owner().Destroy();
}

}  // namespace game
