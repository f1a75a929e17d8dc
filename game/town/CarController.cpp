/*
 * Moves the player's car by the stick or by itself. For the stick, OnInputChange keeps a heading
 * and a strength, from which OnUpdate makes a smoothed velocity for the mover. By itself,
 * StartAiAutoDriving adds an agent to the car and runs DriveTo as a task. The agent stays after
 * that task has ended, until StopAiAutoDriving removes it.
 */
#include "game/town/CarController.h"

#include "engine/base/Text.h"
#include "engine/scene/Facts.h"
#include "engine/sound/SoundSource.h"
#include "engine/walk/Body.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/CameraManager.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/StickDirection.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/town/OverWorldManager.h"

namespace game {
namespace {

using engine::Time;

const engine::Registered<CarController> registeredCarController;

constexpr float kCameraPause = 0.1f;
constexpr float kSetOffWait = 0.8f;

// Within these times it is up to speed, or stands, for the most part.
constexpr float kSetOffTime = 0.22f;
constexpr float kStopTime = 0.13f;

glm::vec3 OnGround(const glm::vec3& place) {
  return {place.x, 0, place.z};
}

}  // namespace

engine::FieldList<CarController> CarController::Fields() {
  return engine::Fields<&CarController::animator, &CarController::carModel, &CarController::cmVcam,
                        &CarController::speed, &CarController::guideArrow>();
}

// Only a body on the same object as the controller counts, not one on a child. Without a car the
// answer is false.
bool CarController::IsCar(const engine::Body& visitor) {
  const CarController* car = Instance();
  return car && &visitor.Owner() == &car->Owner();
}

void CarController::OnCreated() {
  MonoInstance::OnCreated();
  engine::ISteered::SetCurrent(this);
  engine::Facts::Add("player", *this, [this] {
    return engine::Format("{0:F1} {1:F1}", Owner().Position().x, Owner().Position().z);
  });
  mover_ = Find<engine::Mover>();
  // OnInputChange applies targetRot even without a heading, so it has to start out as the model
  // stands.
  targetRot = carModel->Rotation();
}

void CarController::OnStart() {
  CameraManager::InitPlayerCamera(*cmVcam);
  GameJoystick::OnInputChange() += engine::Callback<glm::vec2>::To<&CarController::OnInputChange>(this);
  // The car takes its place before the arrow is aimed, since the direction is measured from the
  // car. Init then chooses the store, without which Update does nothing.
  SetStartPos();
  guideArrow.Init();
  guideArrow.Update(*carModel);
}

void CarController::OnDisabled() {
  GameJoystick::OnInputChange() -= engine::Callback<glm::vec2>::To<&CarController::OnInputChange>(this);
}

void CarController::SetStartPos() {
  const OverWorldManager* town = OverWorldManager::Instance();
  const engine::SceneObject* start = town ? town->GetStartTransform() : nullptr;
  if (!start) return;
  if (EnableFeatureTable::EnableStoreEnterTutorial()) {
    Owner().SetPose({.position = OnGround(start->Position())});
  } else {
    Owner().SetPose(start->GetPose());
  }
}

void CarController::SetPosition(const engine::SceneObject& target) {
  // On a second jump within the pause, the earlier task would switch the camera back on too soon.
  StopTask(camTeleportFrameTask);
  StartTask(camTeleportFrameTask, ShowFromNewPlace());
  // Otherwise the car would glide on from the new place with the speed it had before.
  velocity_ = glm::vec3(0);
  Owner().SetPose({.position = OnGround(target.Position())});
}

// A camera that comes back cuts to the new place, where one that stayed would fly there.
engine::FrameTask CarController::ShowFromNewPlace() {
  cmVcam->Owner().SetActive(false);
  co_await engine::Seconds(kCameraPause);
  cmVcam->Owner().SetActive(true);
}

// ---- the stick

void CarController::OnInputChange(glm::vec2 input) {
  if (!cmVcam || !animator) return;
  DynamicSpeed = StickDirection::Strength(input);
  movement = StickDirection::Heading(cmVcam->Owner(), input);
  // This sets isMoving_, which the next step reads. A heading of (1, 0, 0) gives a turn of 90
  // degrees about y. With no heading the last turn stays, where atan2(0, 0) would swing the car
  // round to angle 0.
  SetMoving(movement != glm::vec3(0));
  if (isMoving_) targetRot = glm::angleAxis(std::atan2(movement.x, movement.z), glm::vec3(0, 1, 0));
  carModel->SetRotation(targetRot);
}

void CarController::SetMoving(bool isMoving) {
  // Stores the new state and compares the old one, so that the animation, the sound and
  // OnCarSetsOff follow a change and not every report of the stick.
  if (isMoving == std::exchange(isMoving_, isMoving)) return;
  animator->SetBool("Moving", isMoving);
  if (auto* sound = Find<engine::SoundSource>()) {
    isMoving&& PlayerPrefsProperties::EnableSound() ? sound->Play() : sound->Stop();
  }
  OverWorldManager* town = OverWorldManager::Instance();
  if (isMoving && town) town->OnCarSetsOff();
}

glm::vec2 CarController::StickTowards(const glm::vec3& place) const {
  return StickDirection::Towards(cmVcam->Owner(), Owner().Position(), place);
}

void CarController::OnUpdate() {
  const glm::vec3 wanted = movement * (speed * DynamicSpeed * Time::kFixedStep);
  // The share of the old velocity that is kept shrinks with the time passed, so the smoothing does
  // not depend on the frame rate. Setting off, about 63 percent of the gap is closed after 0.22
  // seconds; stopping, after 0.13.
  velocity_ = glm::mix(wanted, velocity_, std::exp(-Time::Delta() / (isMoving_ ? kSetOffTime : kStopTime)));
  if (mover_) mover_->Move(velocity_);
  guideArrow.Update(*carModel);
}

// ---- by itself

void CarController::StartAiAutoDriving(MapName targetMap) {
  PrepareAgent();
  destinationMap = targetMap == MapName::None ? PlayerPrefsProperties::CurrentMap() : targetMap;
  const OverWorldManager* town = OverWorldManager::Instance();
  const engine::SceneObject* store = town ? town->GetStoreTransform(destinationMap) : nullptr;
  if (store) StartTask(aiAutoDrivingFrameTask, DriveTo(store->Position()));
}

void CarController::PrepareAgent() {
  carModel->SetLocalRotation({1, 0, 0, 0});  // the agent turns the whole car
  // An agent left from an earlier drive is used again.
  if (navMeshAgent) return;
  navMeshAgent = &Owner().Add<engine::Agent>([](engine::Agent& agent) {
    agent.AvoidancePriority = 50;
    agent.BaseOffset = 0;
    agent.Speed = 8;
    agent.AngularSpeed = 120;
    agent.Acceleration = 20;
    agent.StoppingDistance = 0.5f;
    agent.Radius = 2;
    agent.Height = 3;
  });
}

engine::FrameTask CarController::DriveTo(glm::vec3 place) {
  co_await engine::Seconds(kSetOffWait * Time::Scale());
  // Set directly and not through SetMoving, so a drive by itself starts no sound and does not call
  // OnCarSetsOff.
  animator->SetBool("Moving", true);
  // Asks for the same place again as long as the search ends in an invalid path.
  do {
    navMeshAgent->SetDestination(place);
    co_await engine::Until([this] { return !navMeshAgent->IsPathPending(); });
  } while (navMeshAgent->GetPathStatus() == engine::PathStatus::Invalid);
  // The time that the way takes at full speed: 24 units at speed 8 are 3 seconds. It is waited out
  // first because an agent that has not yet set off also has velocity zero, and would count as
  // arrived.
  co_await engine::Seconds(navMeshAgent->RemainingDistance() / navMeshAgent->Speed);
  co_await engine::Until([this] { return navMeshAgent->Velocity() == glm::vec3(0); });
  animator->SetBool("Moving", false);
}

void CarController::StopAiAutoDriving() {
  if (aiAutoDrivingFrameTask) {
    StopTask(aiAutoDrivingFrameTask);
    velocity_ = glm::vec3(0);
    animator->SetBool("Moving", false);
  }
  // Outside the check above, because PrepareAgent adds the agent even when no store is found and
  // no task starts. With the reference cleared, the next drive adds a new one.
  if (navMeshAgent) engine::SceneObject::Destroy(*navMeshAgent);
  navMeshAgent = {};
}

}  // namespace game
