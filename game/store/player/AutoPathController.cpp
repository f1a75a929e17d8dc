#include "game/store/player/AutoPathController.h"

#include "engine/walk/Agent.h"
#include "framework/GlobalContext.h"
#include "game/growth/UpgradeManager.h"
#include "game/store/StoreEvents.h"
#include "game/store/people/CharacterAnimationController.h"
#include "game/tables/GameConfigTable.h"

namespace game {

using framework::EventCenter;

// The task outlives the player's own ones.
AutoPathController::~AutoPathController() {
  engine::Component::StopTask(autoPathFrameTask);
}

void AutoPathController::StartAutoPath(engine::SceneObject& place, CharacterAnimationController& animation) {
  const bool isSamePlace = target.Get() == &place;
  target = &place;
  animationController = &animation;
  // The agent turns the whole player.
  gameObject->SetLocalRotation({1, 0, 0, 0});
  if (model) model->SetLocalRotation({1, 0, 0, 0});
  if (autoPathFrameTask) {
    if (!isSamePlace) agent->SetDestination(place.Position());
    return;
  }
  AddAgent();
  framework::GlobalContext::Instance()->StartTask(autoPathFrameTask, Walk());
}

void AutoPathController::AddAgent() {
  agent = gameObject->Find<engine::Agent>();
  if (!agent) agent = &gameObject->Add<engine::Agent>();
  agent->TurnsAlongPath = true;
  agent->AvoidancePriority = 50;
  agent->Speed = 12.5f * UpgradeManager::Instance().GetUpgradeMultiplier(UpgradeType::MOVE_MENT_SPEED);
  agent->AngularSpeed = 650;
  agent->Acceleration = 100;
  agent->StoppingDistance = 1;
  agent->Height = 1.8f;
  agent->Radius = 0.6f;
  agent->BaseOffset = -0.2f;
  agent->SetEnabled(true);
}

engine::FrameTask AutoPathController::Walk() {
  animationController->isAI = true;
  EventCenter::PostEvent(OnPlayerUpdateMoveStateEvent{.IsMoving = true});
  animationController->DynamicMoving(true, GameConfigTable::PlayerMovementSpeed());
  agent->SetDestination(target->Position());
  co_await engine::Until([this] { return !agent || !agent->IsPathPending(); });
  co_await engine::Until([this] { return !agent || agent->RemainingDistance() <= agent->StoppingDistance; });
  co_await engine::Until([this] { return !agent || agent->Velocity() == glm::vec3(0); });
  autoPathFrameTask = {};
  Finish();
}

void AutoPathController::StopAutoPath() {
  engine::Component::StopTask(autoPathFrameTask);
  Finish();
}

void AutoPathController::Finish() {
  EventCenter::PostEvent(OnPlayerUpdateMoveStateEvent{.IsMoving = false});
  if (animationController) {
    animationController->DynamicMoving(false, 0);
    animationController->isAI = false;
  }
  animationController = {};
  target = {};
  if (agent) engine::SceneObject::DestroyNow(*agent);  // the bot may put on its own feet in the same frame
  agent = {};
  EventCenter::PostEvent<OnAutoPathFinishEvent>();
}

}  // namespace game
