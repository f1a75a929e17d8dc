#include "game/store/people/CharacterController.h"

#include "game/store/goods/ResourceItemTransformer.h"
#include "game/store/people/CharacterAnimationController.h"

namespace game {
namespace {

const engine::Registered<CharacterController> registeredCharacterController;

}  // namespace

engine::FieldList<CharacterController> CharacterController::Fields() {
  using C = CharacterController;
  return engine::Fields<&C::_navMeshAgent, &C::_animationController, &C::_resourceItemTransformer,
                        &C::isCar>();
}

void CharacterController::OnCreated() {
  if (!_navMeshAgent) _navMeshAgent = Find<engine::Agent>();
}

void CharacterController::MoveCharacter(const glm::vec3& targetPos, std::optional<glm::vec3> facingAngles,
                                        engine::Callback<> callback) {
  StopMoving();
  StartTask(moveFrameTask, Move(targetPos, facingAngles, std::move(callback)));
}

void CharacterController::StopMoving() {
  StopTask(moveFrameTask);
}

engine::FrameTask CharacterController::Move(glm::vec3 targetPos, std::optional<glm::vec3> facingAngles,
                                            engine::Callback<> callback) {
  _navMeshAgent->TurnsAlongPath = UpdateRotation;
  EnableMoving(true);
  do {
    EnableNavAgent(true);
    _navMeshAgent->SetDestination(targetPos);
    co_await engine::Until([this] { return !IsPathPending(); });
  } while (_navMeshAgent->GetPathStatus() == engine::PathStatus::Invalid);

  co_await engine::Seconds(RemainingDistance(_navMeshAgent->Corners()) / _navMeshAgent->Speed);
  co_await engine::Until([this] { return _navMeshAgent->Velocity() == glm::vec3(0); });

  EnableMoving(false);
  EnableNavAgent(false);
  if (facingAngles) Owner().SetAngles(*facingAngles);
  // Whoever is called may send him on at once, and must be able to stop that walk.
  moveFrameTask = {};
  callback();
}

void CharacterController::EnableMoving(bool isEnable) {
  if (!_animationController) return;
  if (isCar) {
    _animationController->EnableCarMoving(isEnable);
  } else {
    _animationController->DynamicMoving(isEnable, _navMeshAgent->Speed);
  }
}

void CharacterController::EnableNavAgent(bool enable) {
  if (_navMeshAgent) _navMeshAgent->SetEnabled(enable);
}

bool CharacterController::IsPathPending() const {
  return _navMeshAgent->IsPathPending();
}

void CharacterController::SetIsHoldingItem(bool isHolding) {
  if (_animationController) _animationController->EnableHoldingItem(isHolding);
}

ResourceItemTransformer* CharacterController::ResourceItemTransformerHandle() const {
  return _resourceItemTransformer.Get();
}

float CharacterController::RemainingDistance(const std::vector<glm::vec3>& corners) {
  float distance = 0;
  for (size_t i = 1; i < corners.size(); ++i) distance += glm::distance(corners[i - 1], corners[i]);
  return distance;
}

}  // namespace game
