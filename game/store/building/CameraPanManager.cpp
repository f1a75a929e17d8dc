/*
 * Shows the player places in the store, one at a time, by riding a second camera there and back. A
 * request passes through Request, StartNext and the task Run to Finish, which tidies up, calls the
 * requester back and starts the next. The callback also comes when nothing is shown, so callers
 * can hang their next step on it; only entering the overworld or destruction drops it. Steering
 * during a ride cuts it short.
 */
#include "game/store/building/CameraPanManager.h"

#include <algorithm>

#include "engine/picture/Camera.h"
#include "engine/ui/Input.h"
#include "framework/EventCenter.h"
#include "game/popups/PopupEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/CameraManager.h"
#include "game/stage/CanvasFader.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/MainCamera.h"
#include "game/stage/Occupation.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/TrashBin.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<CameraPanManager> registeredCameraPanManager;

constexpr float upgradeWaitingTime = 0.9f;
constexpr float trashBinTutorialWaitingTime = 1.8f;
constexpr float kParticleHeight = 6;
constexpr float kHurriedBlendTime = 0.35f;

bool IsShownSomething() {
  const CameraPanManager* camera = CameraPanManager::Instance();
  return camera && camera->IsShowing();
}
const Occupation watching{&IsShownSomething};

void SetBlendTime(float seconds) {
  if (MainCamera* camera = MainCamera::Instance()) camera->SetCameraBlendTime(seconds);
}

}  // namespace

// The margins leave room at the edges: in a picture of 1000 by 1000, x must lie between 100 and
// 900 and y between 120 and 800. Depth must be positive, since a point behind the camera can also
// land within these bounds. Without a main camera nothing is in view.
bool CameraPanManager::IsInView(const glm::vec3& place) {
  constexpr glm::vec2 kFrom{0.1f, 0.12f};
  constexpr glm::vec2 kTo{0.9f, 0.8f};
  const engine::Camera* camera = engine::Camera::Main();
  if (!camera) return false;
  const glm::vec3 spot = camera->ToScreen(place);
  const glm::vec2 part = glm::vec2(spot) / glm::vec2(camera->PictureSize());
  return spot.z > 0 && glm::all(glm::greaterThan(part, kFrom)) && glm::all(glm::lessThan(part, kTo));
}

void CameraPanManager::OnStart() {
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &CameraPanManager::OnEnterOverWorld>(this);
  engine::Input::OnTouch() += engine::Callback<const engine::Touch&>::To<&CameraPanManager::OnTouch>(this);
  if (speedUpButton) speedUpButton->OnClick() += engine::Callback<>::To<&CameraPanManager::SpeedUp>(this);
}

void CameraPanManager::SetUpCameraEvent(engine::SceneObject* target, float cameraStayTime,
                                        engine::Callback<> callback, bool ignoreCameraPanToggle) {
  Request({CameraEventType::Default, target, cameraStayTime, std::move(callback)},
          ignoreCameraPanToggle || EnableFeatureTable::EnableCameraPan());
}

void CameraPanManager::ShowNews(engine::SceneObject* target, float cameraStayTime,
                                engine::Callback<> callback) {
  // If the player is still moving after two seconds, the ride is left out and the callback comes
  // all the same.
  constexpr double kPatience = 2;
  Request({CameraEventType::Default, target, cameraStayTime, std::move(callback), kPatience},
          EnableFeatureTable::EnableCameraPan());
}

void CameraPanManager::SetUpUpgradeCameraEnvet(engine::SceneObject* target, engine::Callback<> callback) {
  Request({CameraEventType::Upgrade, target, upgradeWaitingTime, std::move(callback)},
          EnableFeatureTable::EnableCameraPan());
}

void CameraPanManager::SetUpTrashBinTutorialCameraEvent(TrashBin* trashBin, engine::Callback<> callback) {
  // A null bin becomes a null target, which Request answers at once. This request ignores the
  // camera pan feature switch, but not the tutorial arrow setting.
  Request({CameraEventType::TrashBinTutorial, trashBin ? &trashBin->Owner() : nullptr,
           trashBinTutorialWaitingTime, std::move(callback)},
          true);
}

// What waits for him to stand still comes as soon as he does.
float CameraPanManager::SecondsOfRest() const {
  // While a showing runs, the full pause is still to come. Otherwise the time since the last ride
  // began is taken off, down to 0.
  const double since = cameraPanFrameTask ? 0 : engine::Time::Now() - lastRide_;
  return static_cast<float>(std::max(0.0, kSecondsBetweenRides - since));
}

bool CameraPanManager::IsAbout(const engine::SceneObject& target) const {
  const auto shows = [&](const Pan& pan) { return pan.target.Get() == &target; };
  // The task is checked as well because current can keep its old target after CleanUp has stopped
  // the showing.
  return (cameraPanFrameTask && shows(current)) || std::ranges::any_of(undoneCameraPan, shows);
}

void CameraPanManager::Request(Pan pan, bool isWanted) {
  // The callback runs before this call returns, and ahead of requests that are still queued.
  if (!isWanted || !pan.target || !PlayerPrefsProperties::EnableTutorialArrow()) return pan.callback();
  undoneCameraPan.push_back(std::move(pan));
  if (!cameraPanFrameTask) StartNext();
}

void CameraPanManager::StartNext() {
  if (cameraPanFrameTask || undoneCameraPan.empty()) return;
  // Moved out of the queue before the task starts, because Run and its helpers read the request
  // from current.
  current = std::move(undoneCameraPan.front());
  undoneCameraPan.pop_front();
  StartTask(cameraPanFrameTask, Run());
}

// Nobody is stopped in the middle of his way, nor between two steps of it.
engine::FrameTask CameraPanManager::UntilPlayerStands(double longest) {
  constexpr float kPause = 0.5f;
  const double end = engine::Time::Now() + longest;
  // While he moves, left is held at half a second, and it runs down once he stops: halting at 1.0
  // ends the wait at about 1.5. If he stands from the start, there is no wait. The limit ends it
  // in either case.
  for (float left = 0; (left > 0 || IsPlayerOnHisWay()) && engine::Time::Now() < end;
       left -= engine::Time::Delta()) {
    if (IsPlayerOnHisWay()) left = kPause;
    co_await engine::NextFrame();
  }
}

bool CameraPanManager::IsPlayerOnHisWay() const {
  const MainPlayerController* player = MainPlayerController::Instance();
  return IsSteering() || (player && player->IsAutoPathing());
}

engine::FrameTask CameraPanManager::Run() {
  const auto isHidden = [this] { return current.target && !IsInView(*current.target); };
  if (isHidden()) co_await UntilPlayerStands(current.patience);
  // Asked again after the wait: he may have walked until the target came into view, or still be
  // moving when patience ran out.
  const bool isRide = isHidden() && !IsPlayerOnHisWay();
  // Cleared for each showing, or the steering that ended the last one would end this one too.
  hasSeenEnough_ = false;
  if (isRide) RideThere();
  ShowTrashBinPointer(true);
  // A default target that needs no ride is passed over without a pause, while upgrades and the bin
  // keep their time even when already in view.
  if (isRide || current.type != CameraEventType::Default) co_await UntilSeen(current.stayTime);
  if (current.type == CameraEventType::Upgrade && !hasSeenEnough_) co_await PlayUpgradeParticle();
  ShowTrashBinPointer(false);
  if (isRide && !hasSeenEnough_) co_await RideBack();
  // Comes last, as it stops the very task that this code runs in.
  Finish();
}

void CameraPanManager::OnTouch(const engine::Touch& touch) {
  // A touch on a widget doesn't count as steering, so pressing the speed-up button isn't taken for
  // a wish to walk.
  isThumbDown_ = touch.phase < engine::TouchPhase::Ended && !touch.isOnWidget;
  if (isThumbDown_) OnStickWanted();
}

// Also while the stick is taken from him.
bool CameraPanManager::IsSteering() const {
  return isThumbDown_ || engine::Input::Stick() != glm::vec2(0) || GameJoystick::IsHeld();
}

void CameraPanManager::OnStickWanted() {
  if (HoldsPlayer()) hasSeenEnough_ = true;
}

engine::FrameTask CameraPanManager::UntilSeen(float seconds) {
  const double end = engine::Time::Now() + seconds;
  while (!hasSeenEnough_ && engine::Time::Now() < end) {
    co_await engine::NextFrame();
    // Polled each frame because a stick can be moved without a touch reaching OnTouch.
    if (IsSteering()) OnStickWanted();
  }
}

void CameraPanManager::RideThere() {
  // Counted from the start of the ride, so SecondsOfRest includes the ride's own length.
  lastRide_ = engine::Time::Now();
  SetBlendTime(GameConfigTable::CameraMovementTime());
  speedUpButton->Owner().SetActive(true);
  CameraManager::InitEventCamera(*panCamera);
  panCamera->Follow = current.target;
  GameJoystick::OnStartCameraLockMovement(true);
  // Fades the interface in a task of its own, so that the ride goes on meanwhile.
  StartTask(fadeFrameTask, Fade(false));
  if (current.type == CameraEventType::Upgrade) {
    CameraManager::SetUpgradeDistance(*panCamera);
  } else {
    CameraManager::SetCameraDistance(*panCamera);
  }
  // Switched on last, when blend time, target and distance are set, so that the view moves with
  // the right values from the beginning.
  panCamera->Owner().SetActive(true);
}

// The player may walk while the view comes back to him.
engine::FrameTask CameraPanManager::RideBack() {
  panCamera->Owner().SetActive(false);
  speedUpButton->Owner().SetActive(false);
  GameJoystick::OnStartCameraLockMovement(false);
  // A fade-out that is still running has to end first, or it would work against the fade-in.
  StopTask(fadeFrameTask);
  co_await Fade(true);
}

engine::FrameTask CameraPanManager::Fade(bool isIn) {
  if (auto* interface = CanvasFader::Instance()) co_await interface->C_FadeCanvas(isIn, true);
}

engine::FrameTask CameraPanManager::PlayUpgradeParticle() {
  // The target may have gone during the wait before this.
  if (!upgradeParticle || !current.target) co_return;
  upgradeParticle->Owner().SetPosition(current.target->Position() + glm::vec3(0, kParticleHeight, 0));
  upgradeParticle->Play();
  EventCenter::PostEvent<OnUpgradeParticleShowEvent>();
  // Also ends when the particle is destroyed or the player has seen enough, so a showing can't
  // hang on it.
  co_await engine::Until(
      [this] { return !upgradeParticle || !upgradeParticle->IsPlaying() || hasSeenEnough_; });
}

void CameraPanManager::ShowTrashBinPointer(bool isShown) {
  auto* bin = current.target ? current.target->Find<TrashBin>() : nullptr;
  if (bin && current.type == CameraEventType::TrashBinTutorial) bin->ShowSideTutorialUi(isShown);
}

void CameraPanManager::SpeedUp() {
  // Without a running showing there is no request to finish. Otherwise this ends it from outside
  // the task, and its callback still comes.
  if (!cameraPanFrameTask) return;
  EventCenter::PostEvent<OnUIInteractEvent>();
  Finish();
}

void CameraPanManager::Finish() {
  // Has to be asked before CleanUp, which stops the task and unlocks the stick. The view then
  // returns in 0.35 seconds instead of the configured time.
  if (HoldsPlayer()) SetBlendTime(kHurriedBlendTime);  // he walks on already
  CleanUp();
  // Current is emptied before the callback runs, so the callback may itself request a showing.
  // That one joins the end of the queue, and StartNext below does nothing if the call has already
  // started one.
  std::exchange(current, {}).callback();
  StartNext();
}

void CameraPanManager::CleanUp() {
  // Stopping must clear the handle too, since StartNext refuses to begin while it is set.
  StopTask(cameraPanFrameTask);
  StopTask(fadeFrameTask);
  ShowTrashBinPointer(false);
  if (upgradeParticle) upgradeParticle->Stop();
  if (speedUpButton) speedUpButton->Owner().SetActive(false);
  if (panCamera) panCamera->Owner().SetActive(false);
  if (auto* interface = CanvasFader::Instance()) interface->ResetCanvas();
  // Given back here as well, because a showing that is cut short doesn't reach RideBack.
  GameJoystick::OnStartCameraLockMovement(false);
}

void CameraPanManager::OnEnterOverWorld() {
  // Waiting requests and the running one end here without their callbacks.
  undoneCameraPan.clear();
  CleanUp();
}

void CameraPanManager::OnDestroyed() {
  // The interface and the stick are shared, so an object that isn't the current instance must not
  // reset them.
  if (Instance() == this) CleanUp();
}

}  // namespace game
