/*
 * Walks the player for the bot by an agent that is added to his object. TakeOver has to come
 * first, as MoveCharacter starts nothing for a player who doesn't obey. Each walk is one task on
 * the host, and its handle is what IsMoving looks at, so that StopTask is enough to end it. The
 * task waits until nothing holds him, asks for a path and then watches him until he stands.
 */
#include "game/automation/AutoPlayWalk.h"

#include "engine/walk/Footprint.h"
#include "game/stage/GameJoystick.h"
#include "game/store/people/CharacterAnimationController.h"
#include "game/store/player/MainPlayerController.h"

namespace game {
namespace {

constexpr float kSpeed = 15;
constexpr float kStoppingDistance = 1;
// The agent may stop a whole unit before the place. Without the extra 0.2, StayAt would send off
// again somebody who has just arrived.
constexpr float kNearEnough = kStoppingDistance + 0.2f;
constexpr float kInterruptedInterval = 0.5f;

}  // namespace

void AutoPlayWalk::TakeOver(MainPlayerController& player) {
  player_ = &player;
  player.StopAutoPath();  // or it would keep him from all stations
  if (GameJoystick* stick = GameJoystick::Instance()) stick->StopMovement();
  player.isAIEnable = true;
  player.Owner().SetAngles({0, 0, 0});
}

void AutoPlayWalk::AddAgent() {
  navigationAgent = &player_->Owner().Add<engine::Agent>([](engine::Agent& agent) {
    agent.AvoidancePriority = 50;
    agent.Speed = kSpeed;
    agent.AngularSpeed = 650;
    agent.Acceleration = 100;
    agent.StoppingDistance = kStoppingDistance;
    agent.Height = 1.8f;
    agent.Radius = 0.6f;
    agent.BaseOffset = -0.2f;
    agent.SetEnabled(false);
  });
}

// Stop still needs the agent, so it comes first. With the reference empty, the next MoveCharacter
// adds a new one.
void AutoPlayWalk::LetGo() {
  Stop();
  if (player_) player_->isAIEnable = false;
  if (navigationAgent) engine::SceneObject::Destroy(*navigationAgent);
  navigationAgent = {};
}

glm::vec3 AutoPlayWalk::PlayerPosition() const {
  return player_->Owner().Position();
}

void AutoPlayWalk::MoveCharacter(const glm::vec3& place) {
  // The old walk ends even if no new one can begin; WalkTo then finds nobody moving and is over.
  engine::Component::StopTask(moveFrameTask);
  destination_ = place;
  if (!player_ || !player_->isAIEnable) return;
  if (!navigationAgent) AddAgent();  // such a walk takes the one that there was along
  host_.StartTask(moveFrameTask, MoveCharacterRoutine(place));
}

void AutoPlayWalk::Stop() {
  engine::Component::StopTask(moveFrameTask);
  // The routine that was cut off can't do its own last steps, so they are done here.
  if (navigationAgent) navigationAgent->SetEnabled(false);
  ShowMoving(false);
}

void AutoPlayWalk::StayAt(const glm::vec3& place) {
  // On the way his goal counts, not his distance. Standing 1.1 from the place is fine, at 1.3 he
  // walks again.
  const bool isRight =
      IsMoving() ? place == destination_
                 : glm::distance(engine::OnGround(place), engine::OnGround(PlayerPosition())) <= kNearEnough;
  if (!isRight) MoveCharacter(place);
}

engine::FrameTask AutoPlayWalk::WalkTo(glm::vec3 place) {
  MoveCharacter(place);
  co_await engine::Until([this] { return !IsMoving(); });
}

engine::FrameTask AutoPlayWalk::MoveCharacterRoutine(glm::vec3 place) {
  player_->playerModel->SetLocalRotation({1, 0, 0, 0});
  while (IsMovementInterrupted()) co_await engine::Seconds(kInterruptedInterval);
  if (!navigationAgent) co_return;
  navigationAgent->SetEnabled(true);
  // The store may go during any wait, and the agent with it, so it is looked at again after each
  // one.
  do {
    navigationAgent->SetDestination(place);
    co_await engine::Until([this] { return !navigationAgent || !navigationAgent->IsPathPending(); });
  } while (navigationAgent && navigationAgent->GetPathStatus() == engine::PathStatus::Invalid);
  if (navigationAgent) co_await UntilHeStands();
  if (navigationAgent) navigationAgent->SetEnabled(false);
  ShowMoving(false);
}

// Somebody who stands where he wants to be may keep him dancing before it.
engine::FrameTask AutoPlayWalk::UntilHeStands() {
  constexpr double kPatience = 5;
  constexpr float kStep = 1;
  glm::vec3 place = PlayerPosition();
  double since = engine::Time::Now();
  while (navigationAgent && engine::Time::Now() < since + kPatience) {
    const bool isInterrupted = IsMovementInterrupted();
    // Standing still means nothing while he is held, as his speed is 0 then.
    if (!isInterrupted && navigationAgent->Velocity() == glm::vec3(0)) co_return;
    co_await engine::NextFrame();
    if (!navigationAgent) co_return;  // the store has gone with him
    // Less than one unit in five seconds ends the walk. Being held starts the five seconds anew.
    if (!isInterrupted && glm::distance(place, PlayerPosition()) < kStep) continue;
    place = PlayerPosition();
    since = engine::Time::Now();
  }
}

// More than a question: asking is also what stops the agent and sets it going again, so it must be
// asked regularly during a walk.
bool AutoPlayWalk::IsMovementInterrupted() {
  const bool isInterrupted = GameJoystick::AutoplayLockMovementConditon();
  if (navigationAgent) navigationAgent->Speed = isInterrupted ? 0 : kSpeed;
  ShowMoving(!isInterrupted);
  return isInterrupted;
}

void AutoPlayWalk::ShowMoving(bool isMoving) {
  CharacterAnimationController* animation = player_ ? player_->AnimationController() : nullptr;
  if (animation) animation->DynamicMoving(isMoving, isMoving ? kSpeed : 0);
}

}  // namespace game
