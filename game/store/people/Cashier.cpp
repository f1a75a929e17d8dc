/*
 * Finds a cashier a station, walks him there and keeps him at it. Init repeats until TakeStation
 * succeeds, then the base class moves him; on arrival he begins to serve and Stand starts the task
 * that makes way for the player. The restaurant's cashier overrides just the four questions about
 * the station, and the rest runs unchanged.
 */
#include "game/store/people/Cashier.h"

#include "game/store/checkout/CashRegister.h"
#include "game/store/people/PlaceBesidePlayer.h"
#include "game/store/stations/FoodCounter.h"
#include "game/store/stations/ProcessorsManager.h"

namespace game {
namespace {

const engine::Registered<Cashier> registeredCashier;
const engine::Registered<CashierInRestaurant> registeredInRestaurant;

constexpr float kSecondsBetweenSearches = 0.5f;
constexpr float kAtHisPlace = 1.4f;

}  // namespace

void Cashier::Init(const glm::vec3& startPosition) {
  if (TakeStation()) return WorkerController::Init(GetTargetPos());
  // Tries again from where he then is; the walk itself begins once a station is his.
  After(kSecondsBetweenSearches, [this, startPosition] { Init(startPosition); });
}

Cashier::ActionState Cashier::GetNextStateAfterMovingToStartPosition() {
  // Kept so that GetTargetPos still has an answer when the station is gone.
  startPos = GetTargetPos();
  // Somewhere short of the post he is sent on again, and serving waits until he is within 1.4.
  if (glm::distance(Owner().Position(), startPos) > kAtHisPlace) return ActionState::MoveToStartPosition;
  BeginToServe();
  return ActionState::Stand;
}

void Cashier::Stand() {
  TurnTo(GetTargetRotation());
  StartTask(MakeRoom(false));
}

// Each move ends by starting this task again with the new side, so he goes back and forth for as
// long as he stands.
engine::FrameTask Cashier::MakeRoom(bool isAside) {
  const glm::vec3 post = GetTargetPos();
  const glm::vec3 place = isAside ? Owner().Position() : post;
  co_await engine::Seconds(kSecondsBetweenSteps);
  // At his post he waits for the player to take it. Aside, he also leaves once the post is clear.
  co_await engine::Until([&] { return IsTakenByPlayer(place) || (isAside && !IsInsidePlayer(post)); });
  // Asked after the wait: the player may have come to his side place while the post is still
  // taken, and then he needs another place beside him.
  const bool goesAside = IsInsidePlayer(post);
  MoveCharacter(goesAside ? FindPlaceBesidePlayer(place) : post, {}, InThisStep([this, goesAside] {
                  TurnTo(GetTargetRotation());
                  StartTask(MakeRoom(goesAside));
                }));
}

// ---- at a register

bool Cashier::TakeStation() {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  targetRegister = stations ? stations->ReturnClosestRegisteryWithNoCashierSet(Owner().Position()) : nullptr;
  // Claimed when found, not on arrival, so that the station is marked while he is still walking.
  if (targetRegister) targetRegister->IsCashierSet = true;
  return static_cast<bool>(targetRegister);
}

glm::vec3 Cashier::GetTargetPos() const {
  return targetRegister ? targetRegister->WorkerPoint() : startPos;
}

glm::quat Cashier::GetTargetRotation() const {
  return targetRegister ? targetRegister->WorkerRotation() : Owner().Rotation();
}

void Cashier::BeginToServe() {
  // Set apart from the claim: this one says that he has arrived.
  if (targetRegister) targetRegister->CashierInRange = true;
}

// ---- at a counter

bool CashierInRestaurant::TakeStation() {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  targetFoodCounter =
      stations ? stations->ReturnClosestFoodCounterWithNoCashierSet(Owner().Position()) : nullptr;
  // The claim at the counter, likewise made before he sets out.
  if (targetFoodCounter) targetFoodCounter->IsCashierSet = true;
  return static_cast<bool>(targetFoodCounter);
}

glm::vec3 CashierInRestaurant::GetTargetPos() const {
  return targetFoodCounter ? targetFoodCounter->GetWorkerPoint(-1) : startPos;
}

glm::quat CashierInRestaurant::GetTargetRotation() const {
  return targetFoodCounter ? targetFoodCounter->WorkerRoatation() : Owner().Rotation();
}

// Called on arrival by the base class, in place of the register's flag.
void CashierInRestaurant::BeginToServe() {
  if (targetFoodCounter) targetFoodCounter->OnCashierIn();
}

}  // namespace game
