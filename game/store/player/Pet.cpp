#include "game/store/player/Pet.h"

#include <algorithm>

#include "engine/scene/Facts.h"
#include "engine/walk/Mover.h"
#include "framework/EventCenter.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/growth/UpgradeManager.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/tables/Constant.h"
#include "game/tables/GameConfigTable.h"
#include "game/wardrobe/PetConfigTable.h"

namespace game {
namespace {

using engine::Time;
using framework::EventCenter;

const engine::Registered<Pet> registeredPet;

// Speeds are meant per frame of the game, which has 60 of them a second.
constexpr float kUnitsASecond = Time::kFixedStep * 60;
constexpr float kLeastPace = 0.6f;  // slower than this it rather stands
constexpr float kPaceTime = 0.12f;  // seconds to get up to speed, for the most part

// They outlast each pet: one that the table doesn't know takes after the last one.
struct Habits {
  float distanceFromPlayer = 2;
  int stackAmount = 2;
};
engine::PerRun<Habits> habits;

float SpeedMultiplier() {
  return UpgradeManager::Instance().GetUpgradeMultiplier(UpgradeType::MOVE_MENT_SPEED) *
         RvBoosterConfigTable::GlobalMovementSpeedMultiplier();
}

glm::vec3 OnGround(const glm::vec3& place) {
  return {place.x, 0, place.z};
}

}  // namespace

engine::FieldList<Pet> Pet::Fields() {
  return engine::Fields<&Pet::id, &Pet::animationController, &Pet::stopTrigger, &Pet::followByWalkingTrigger,
                        &Pet::followByRunningTrigger, &Pet::inHandItemsController>();
}

int Pet::StackAmount() {
  return habits->stackAmount;
}

void Pet::OnCreated() {
  MonoInstance::OnCreated();
  engine::Facts::Add("pet_carries", *this, [this] { return std::to_string(ItemNum()); });
  SetData();
}

void Pet::OnStart() {
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &Pet::OnEnterOverWorld>(this);
  EventCenter::RegisterEvent<CleanReloadEvent, &Pet::DestroyPet>(this);
}

void Pet::SetData() {
  if (const auto data = PetConfigTable::Instance().GetPetData(id)) {
    *habits = {data->DistanceFromPlayer, data->StackAmount};
    stopTrigger->Radius = data->DistanceFromPlayer;
    followByWalkingTrigger->Radius = data->DistanceFromPlayer + 1;
    followByRunningTrigger->Radius = data->DistanceFromPlayer + 2;
  }
  inHandItemsController->SetInHandCapacity(habits->stackAmount);
  player = MainPlayerController::Instance();
  if (!player) return;
  const glm::vec3 place = OnGround(player->Owner().Position());
  Owner().SetPosition(place + glm::vec3(0, 0, habits->distanceFromPlayer));
  Owner().SetForward({0, 0, -1});  // it looks at him
}

void Pet::OnEnterOverWorld() {
  isEnteringOverworld = true;
  DestroyPet();
}

void Pet::DestroyPet() {
  if (followFrameTask) Stop();  // or its steps would be heard on and on
  StopAllTasks();
  inHandItemsController->ReturnItemsToPool();
  Owner().Destroy();
}

// ---- after the player

bool Pet::IsFollowed(const engine::Body& other) const {
  return !isEnteringOverworld && player && MainPlayerController::IsPlayer(other);
}

void Pet::CheckIfStop(const engine::Body& other) {
  if (!IsFollowed(other)) return;
  // It would stop and start all the time beside somebody who walks on.
  keepsPlayersPace_ = followFrameTask && player->IsMoving();
  if (!keepsPlayersPace_) Stop();
}

void Pet::CheckIfFollowByWalking(const engine::Body& other) {
  if (IsFollowed(other)) FollowPlayer(PetMoveState::WALK, Constant::PET_WALK_SPEED);
}

void Pet::CheckIfFollowByRunning(const engine::Body& other) {
  if (IsFollowed(other)) FollowPlayer(PetMoveState::RUN, Constant::PET_RUN_SPEED);
}

void Pet::FollowPlayer(PetMoveState state, float baseSpeed) {
  speed = GameConfigTable::PetMovementSpeedRatio() * baseSpeed;
  keepsPlayersPace_ = false;
  animationController->DynamicMoving(state, speed * SpeedMultiplier());
  if (!followFrameTask) StartTask(followFrameTask, Follow());
}

void Pet::Stop() {
  StopTask(followFrameTask);
  pace_ = 0;
  animationController->DynamicMoving(PetMoveState::STOP, 0);
  PostMoveState(false);
}

engine::FrameTask Pet::Follow() {
  PostMoveState(true);
  while (player) {
    const glm::vec3 way = OnGround(player->Owner().Position()) - OnGround(Owner().Position());
    const float distance = glm::length(way);
    const float wanted = Pace(distance);
    if (wanted < kLeastPace) co_return Stop();
    pace_ += (wanted - pace_) * (1 - std::exp(-Time::Delta() / kPaceTime));
    if (keepsPlayersPace_) ShowPace();
    if (distance > 1e-3f) {
      Owner().SetForward(way);
      Owner().SetPosition(OnGround(Owner().Position()) +
                          way / distance * std::min(pace_ * Time::Delta(), distance));
    }
    co_await engine::NextFrame();
  }
}

void Pet::ShowPace() {
  const float shown = pace_ / kUnitsASecond;
  const bool isRunning =
      shown > GameConfigTable::PetMovementSpeedRatio() * Constant::PET_WALK_SPEED * SpeedMultiplier();
  animationController->DynamicMoving(isRunning ? PetMoveState::RUN : PetMoveState::WALK, shown);
}

float Pet::Pace(float distance) const {
  const float own = speed * SpeedMultiplier() * kUnitsASecond;
  if (!keepsPlayersPace_) return own;
  // The nearer it gets the more it falls back, so that nobody stumbles over it.
  const auto* mover = player->Find<engine::Mover>();
  const float his = mover && player->IsMoving() ? glm::length(mover->Velocity()) : 0;
  return std::min(own, his * glm::smoothstep(0.4f, 1.0f, distance / habits->distanceFromPlayer));
}

void Pet::PostMoveState(bool isMoving) const {
  EventCenter::PostEvent(OnPetUpdateMoveStateEvent{
      .IsMoving = isMoving, .WithHorseShoe = std::ranges::count(Constant::PET_WITH_HORSE_SHOE, id) > 0});
}

}  // namespace game
