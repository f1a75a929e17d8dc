/*
 * Steers the player's character. OnInputChange turns the stick into a direction and a strength up
 * to 1, and OnUpdate makes of them a velocity for the mover, the walking animation, the smoke and
 * the place of the carried pile. While an automatic path runs, OnUpdate stands back and stick
 * input merely ends the path. OnCreated has to run first, since it finds the mover and notes the
 * smoke's rate; OnStart then subscribes to input and events, and Release stops tasks, visits and
 * the path and empties the hands.
 */
#include "game/store/MainPlayerController.h"

#include "engine/base/PerRun.h"
#include "engine/base/Text.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Particles.h"
#include "engine/picture/VirtualCamera.h"
#include "engine/scene/Facts.h"
#include "engine/walk/Body.h"
#include "engine/walk/Mover.h"
#include "engine/walk/NextCorner.h"
#include "framework/EventCenter.h"
#include "game/ads/AtmManager.h"
#include "game/events/LEAtmAds.h"
#include "game/events/LiveEventAccessManager.h"
#include "game/meta/BattlePassManager.h"
#include "game/meta/HatLoader.h"
#include "game/meta/OutfitLoader.h"
#include "game/meta/PetManager.h"
#include "game/shell/CameraManager.h"
#include "game/shell/LoadingScreen.h"
#include "game/shell/SceneLoader.h"
#include "game/store/CharacterAnimationController.h"
#include "game/store/GameJoystick.h"
#include "game/store/IAutoPlay.h"
#include "game/store/InHandItemsController.h"
#include "game/store/ResourceProcesserHandler.h"
#include "game/store/UpgradeManager.h"
#include "game/tables/config/EnableFeatureTable.h"
#include "game/tables/config/GameConfigTable.h"
#include "game/tables/config/PlayerUpgradeConfig.h"
#include "game/tables/config/RvBoosterConfigTable.h"
#include "game/tables/save/PlayerPrefsProperties.h"
#include "game/terms/Events.h"

namespace game {
namespace {

using engine::Time;
using framework::EventCenter;
using Saved = PlayerPrefsProperties;

const engine::Registered<MainPlayerController> registered;
engine::PerRun<engine::Ref<MainPlayerController>> instance;

constexpr glm::vec3 kUp{0, 1, 0};
constexpr float kStickToStrength = 1.6f;  // so that it needn't be held at its rim
constexpr float kSmokeWait = 0.3f;
constexpr glm::vec3 inhandItemContorllerIncrement{0, 0, 0.3f};
constexpr glm::vec3 widerPlayerCameraPosition{0, 2.5f, 5};
constexpr glm::vec3 origenPlayerCameraPosition{0, 2, 4};

// Within these times he gets up to speed and stands, for the most part.
constexpr float kSetOffTime = 0.085f;
constexpr float kStopTime = 0.06f;
constexpr float kCarryTime = 0.07f;

// Compares the squared length, so the limit is a length of 1e-5, the same below which
// OnInputChange doesn't normalize.
bool IsZero(const glm::vec3& way) {
  return glm::dot(way, way) < 1e-10f;
}

float SpeedMultiplier() {
  return UpgradeManager::Instance().GetUpgradeMultiplier(UpgradeType::MOVE_MENT_SPEED);
}

}  // namespace

engine::FieldList<MainPlayerController> MainPlayerController::Fields() {
  using P = MainPlayerController;
  return engine::Fields<&P::customController, &P::_inHandItemsController, &P::resourceProcesserHandler,
                        &P::playerModel, &P::followCamera, &P::smoke, &P::guideArrow, &P::uiRenderingCamera,
                        &P::hoverboardRef, &P::originalCarryItemPosition, &P::hoverboardCarryItemPosition>();
}

MainPlayerController* MainPlayerController::Instance() {
  return instance->Get();
}

// The body and this controller are separate components, so it is their owners that are compared.
// False when there is no player.
bool MainPlayerController::IsPlayer(const engine::Body& visitor) {
  const MainPlayerController* player = Instance();
  return player && &visitor.Owner() == &player->Owner();
}

// ---- his life

void MainPlayerController::OnCreated() {
  *instance = this;
  engine::ISteered::SetCurrent(this);
  engine::Facts::Add("player", *this, [this] {
    const glm::vec3 position = Owner().Position();
    return engine::Format("{0:F1} {1:F1}", position.x, position.z);
  });
  engine::Facts::Add("carried", *this, [this] { return std::to_string(GetInHandItemNum()); });
  mover_ = Find<engine::Mover>();
  // Starts from the rotation the model already has, so that StopRotate before the first input
  // leaves it as it is.
  targetRot = playerModel->Rotation();
  // Kept because DisableSmoke sets the rate to 0 and ShowSmoke has to bring it back.
  if (smoke) smokeRate_ = smoke->Rate;
}

void MainPlayerController::OnStart() {
  SetPlayerValues();
  autoPathController = std::make_unique<AutoPathController>(Owner(), playerModel);
  CameraManager::InitPlayerCamera(*followCamera);
  GameJoystick::OnInputChange() +=
      engine::Callback<glm::vec2>::To<&MainPlayerController::OnInputChange>(this);

  // The event is waited for only if the loading screen is up; otherwise it may not come, so BeSeen
  // is called directly.
  const LoadingScreen* loading = LoadingScreen::Instance();
  if (loading && loading->Owner().IsActive()) {
    EventCenter::RegisterEvent<OnLoadingScreenHidden, &MainPlayerController::BeSeen>(this);
  } else {
    BeSeen();
  }
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &MainPlayerController::Release>(this);
  EventCenter::RegisterEvent<CleanReloadEvent, &MainPlayerController::Release>(this);
  EventCenter::RegisterEvent<ShowCharacterArrowEvent, &MainPlayerController::UpdateArrow>(this);
  EventCenter::RegisterEvent<OnCustomizeChange, &MainPlayerController::CalculateMoveSpeed>(this);
  EventCenter::RegisterEvent<OnShowFirstPopupEvent, &MainPlayerController::OnShowFirstPopup>(this);
  EventCenter::RegisterEvent<OnHidePopupEvent, &MainPlayerController::OnHidePopup>(this);
  EventCenter::RegisterEvent<OnAutoPathFinishEvent, &MainPlayerController::OnAutoPathFinish>(this);
}

void MainPlayerController::SetPlayerValues() {
  // The stack value is read from this table, so the capacity is left alone until the table is
  // ready.
  if (PlayerUpgradeConfig::Instance().IsInit()) SetPlayerInHandCapacity();
  // EnableHoverboardAnimation does nothing before WearOutfit has set the animation controller, so
  // the board is asked for in the callback and not right here.
  customController.InitOutfit({this, [this] {
                                 if (UpgradeManager::Instance().IsRvBoostActive(UpgradeType::MOVE_MENT_SPEED))
                                   EnableHoverboardAnimation(true, false);
                               }});
  CalculateMoveSpeed();
  PetManager* pets = PetManager::Instance();
  if (pets && Saved::EnableShowPet()) pets->EnablePet(Saved::SelectedPetId());
}

engine::FrameTask MainPlayerController::BecomeVisible() {
  co_await engine::NextFrame();
  isVisible = true;
}

void MainPlayerController::Release() {
  visits_.Stop();
  StopAllTasks();
  if (resourceProcesserHandler) resourceProcesserHandler->OnChangeMap();
  ClearMoneyObjects();
  // Has to name the same method and object as in OnStart, or the stick would go on steering him
  // after the release.
  GameJoystick::OnInputChange() -=
      engine::Callback<glm::vec2>::To<&MainPlayerController::OnInputChange>(this);
  _inHandItemsController->ReturnItemsToPool();
  if (autoPathController) autoPathController->StopAutoPath();
}

void MainPlayerController::OnDestroyed() {
  DisableUiCamera();
  hoverboard_.PutAway();
}

// ---- upgrades

void MainPlayerController::CalculateMoveSpeed() {
  speed = Saved::PlayerSpeed() * GameConfigTable::PlayerMovementSpeed();
}

// The saved factor alone, without the table's base speed or a change made by SetMoveSpeed.
float MainPlayerController::GetMoveSpeed() const {
  return Saved::PlayerSpeed();
}

// `newSpeed` is a factor on what CalculateMoveSpeed would set: 1 gives the same speed, 2 twice
// that. It isn't saved, and lasts until CalculateMoveSpeed runs again, as it does on
// OnCustomizeChange.
void MainPlayerController::SetMoveSpeed(int newSpeed) {
  speed = Saved::PlayerSpeed() * static_cast<float>(newSpeed) * GameConfigTable::PlayerMovementSpeed();
}

// Adds the seasonal buff, cut to a whole number, the value of the stack level and the saved extra:
// 2.9, 4 and 1 make 2 + 4 + 1 = 7. The total is built afresh, so calling this again doesn't add
// up.
void MainPlayerController::SetPlayerInHandCapacity() {
  const float season =
      BattlePassManager::Instance().GetSeasonalBuffValue(BattlePassRewardType::STACK_UPGRADE);
  Saved::PlayerTotalInHandCapicity.Set(
      static_cast<int>(season) +
      PlayerUpgradeConfig::Instance().GetStackValue(Saved::PlayerStackUpgradeLevel()) +
      Saved::PlayerIapExtraInHandCapicity());
  _inHandItemsController->SetInHandCapacity(Saved::PlayerTotalInHandCapicity());
}

// ---- what he carries

int MainPlayerController::GetInHandItemNum() const {
  return _inHandItemsController->InHandItemNum();
}

int MainPlayerController::GetInHandItemNumByType(int id) const {
  // -1 means no item type, so the pile isn't asked.
  return id == -1 ? 0 : _inHandItemsController->GetItemNumById(id);
}

InHandItemList::Objects MainPlayerController::GetInHandItemsOfType(int id, int requestItemNum) {
  return _inHandItemsController->ReturnItemObjectsByTypeFromHand(id, requestItemNum);
}

// ---- walking

void MainPlayerController::OnInputChange(glm::vec2 newInput) {
  // The direction depends on the camera, and he can't be animated before an outfit is on. While
  // isAIEnable is set, the stick doesn't steer at all.
  if (!followCamera || !animationController || isAIEnable) return;
  // This input is spent on ending the path; it doesn't set a direction.
  if (IsAutoPathing()) return autoPathController->StopAutoPath();

  // Rounded to hundredths and then scaled: 0.504 becomes 0.5 and gives a strength of 0.8, and from
  // 0.63 on it is capped at 1.
  const float length = std::nearbyint(glm::length(newInput) * 100) / 100;
  _dynamicSpeed = std::min(length * kStickToStrength, 1.0f);
  // Takes the stick's x and y along the camera's right and up, then flattens the result onto the
  // ground. Normalizing it keeps the camera's tilt from slowing him down, as the strength is held
  // in _dynamicSpeed.
  glm::vec3 way = followCamera->Owner().Rotation() * glm::vec3(newInput, 0);
  way.y = 0;
  const float size = glm::length(way);
  _movement = size > 1e-5f ? way / size : glm::vec3(0);
  SetMoving(!IsZero(_movement));
  // The angle is measured from +z about the vertical: a way of (1, 0, 0) turns him by 90 degrees.
  // When he stops the target stays, so he goes on facing the way he went.
  if (isRunning) targetRot = glm::angleAxis(std::atan2(_movement.x, _movement.z), kUp);
  TurnModel();
  if (isRunning) arrow_.FollowPlayer();
}

void MainPlayerController::SetMoving(bool isMoving) {
  // Stores the new state and compares it with the old one, so the event is posted on a change and
  // not for each input.
  if (isMoving == std::exchange(isRunning, isMoving)) return;
  EventCenter::PostEvent(OnPlayerUpdateMoveStateEvent{.IsMoving = isMoving});
}

void MainPlayerController::TurnModel() {
  // Without the new movement he snaps round. With it, a turn that is under way isn't started
  // again, because TurnSlowly reads targetRot anew in each frame and so follows a new target.
  if (!EnableFeatureTable::EnableNewMovement()) {
    playerModel->SetRotation(targetRot);
  } else if (!rotateFrameTask) {
    StartTask(rotateFrameTask, TurnSlowly());
  }
}

engine::FrameTask MainPlayerController::TurnSlowly() {
  // Part of the speed bonus goes into turning: a multiplier of 1.5 and a ratio of 0.4 give 0.5 *
  // 0.4 + 1 = 1.2, which would cut a turn of 0.3 s to 0.25 s.
  const float quicker = (SpeedMultiplier() - 1) * GameConfigTable::RotationSpeedIncreaseRatio() + 1;
  const float duration = GameConfigTable::PlayerRotateSec() / quicker;
  // Ends when the time is up or the two rotations are nearly equal, their dot product then being
  // close to 1.
  for (float time = 0; time <= duration && glm::dot(playerModel->Rotation(), targetRot) <= 0.999999f;) {
    co_await engine::NextFrame();
    time += Time::Delta();
    // Goes on from the present rotation, not from the first one, so each frame closes a growing
    // share of what is left.
    playerModel->SetRotation(glm::slerp(playerModel->Rotation(), targetRot, std::min(time / duration, 1.0f)));
  }
  playerModel->SetRotation(targetRot);
}

// Finishes the turn at once, since stopping the task alone would leave him halfway round.
void MainPlayerController::StopRotate() {
  StopTask(rotateFrameTask);
  playerModel->SetRotation(targetRot);
}

void MainPlayerController::OnUpdate() {
  if (IsAutoPathing() || !mover_ || !mover_->IsRunning()) return;
  const float seconds = Time::Delta();
  const bool isWalking = !IsZero(_movement);
  const float pace =
      speed * SpeedMultiplier() * RvBoosterConfigTable::GlobalMovementSpeedMultiplier() * _dynamicSpeed;

  // A distance per fixed step, not per second: with a step of 0.02 s a pace of 5 gives 0.1.
  const glm::vec3 wanted = isWalking ? _movement * (pace * Time::kFixedStep) : glm::vec3(0);
  // The exponential makes the easing independent of the frame rate. At 60 frames a second
  // exp(-0.0167 / 0.085) is about 0.82, so setting off closes some 18% of the gap in a frame;
  // stopping closes about 24%.
  velocity_ = glm::mix(wanted, velocity_, std::exp(-seconds / (isWalking ? kSetOffTime : kStopTime)));
  // Easing only nears zero, so the small rest is cut off to let him stand still.
  if (!isWalking && glm::length(velocity_) < 0.05f) velocity_ = glm::vec3(0);
  mover_->Move(velocity_);

  if (animationController) animationController->DynamicMoving(isWalking, isWalking ? pace : 0);
  isWalking && !isAIEnable ? ShowSmoke() : DisableSmoke();
  EaseCarriedItems(seconds);
}

void MainPlayerController::ShowSmoke() {
  if (!smoke) return;
  // Calls off a hiding that still waits, or it would switch the smoke off while he walks.
  StopTask(smokeFrameTask);
  smoke->Rate = smokeRate_;
  smoke->Owner().SetActive(true);
}

void MainPlayerController::DisableSmoke() {
  if (!smoke || !smoke->Owner().IsActiveSelf()) return;
  // With the rate at 0 no new smoke comes, and what is in the air has kSmokeWait to fade before
  // the object goes. This is called in each frame that he stands, so the check for a running task
  // keeps the wait from starting over.
  smoke->Rate = 0;
  if (!smokeFrameTask) StartTask(smokeFrameTask, HideSmoke());
}

engine::FrameTask MainPlayerController::HideSmoke() {
  co_await engine::Seconds(kSmokeWait);
  smoke->Owner().SetActive(false);
}

// While he walks he holds his hands a little further away.
glm::vec3 MainPlayerController::CarryItemPosition() const {
  return (hoverboard_.IsRidden() ? hoverboardCarryItemPosition : originalCarryItemPosition) +
         (isRunning ? inhandItemContorllerIncrement : glm::vec3(0));
}

void MainPlayerController::EaseCarriedItems(float seconds) {
  engine::SceneObject& carried = _inHandItemsController->Owner();
  const glm::vec3 goal = CarryItemPosition();
  const glm::vec3 left = carried.LocalPosition() - goal;
  if (left == glm::vec3(0)) return;
  // After 0.07 s about 37% of the way is left, after 0.14 s about 14%. Below a thousandth it is
  // set to the goal itself, which lets the exact comparison above end the work.
  carried.SetLocalPosition(glm::length(left) < 1e-3f ? goal : goal + left * std::exp(-seconds / kCarryTime));
}

// ---- by himself

void MainPlayerController::AutoPathToAtm() {
  // A repeated request for the same goal leaves the path under way alone.
  if (autoPathType == AutoPathType::Atm) return;
  if (SceneLoader::IsLiveEventLevel()) {
    const LEAtmAds* atm = LEAtmAds::Instance();
    return StartAutoPath(AutoPathType::Atm, atm ? atm->PathingTransform() : nullptr);
  }
  AtmManager::Instance().FindTargetAtm();
  const AtmAds* atm = AtmManager::Instance().TargetAtm();
  StartAutoPath(AutoPathType::Atm, atm ? atm->PathingTransform() : nullptr);
}

void MainPlayerController::AutoPathToLiveEvent() {
  const LiveEventAccessManager* access = LiveEventAccessManager::Instance();
  if (autoPathType == AutoPathType::LiveEvent || !access) return;
  StartAutoPath(AutoPathType::LiveEvent, access->PathingTransform());
}

void MainPlayerController::StartAutoPath(AutoPathType type, engine::SceneObject* place) {
  // `place` may be null when there is no machine to go to. The type is stored after this check, so
  // a failed start doesn't block the next request.
  if (!autoPathController || !animationController || !place) return;
  autoPathType = type;
  // OnUpdate returns early during the path, so the turn and the smoke have to be ended here.
  StopRotate();
  DisableSmoke();
  arrow_.FollowPlayer();
  autoPathController->StartAutoPath(*place, *animationController);
}

glm::vec2 MainPlayerController::StickTowards(const glm::vec3& place) const {
  const glm::vec3 way = engine::NextCorner(Owner().Position(), place) - Owner().Position();
  const float distance = glm::length(glm::vec2(way.x, way.z));
  if (distance < 1e-4f || !followCamera) return {0, 0};
  // The way back through OnInputChange: up on the screen is only partly away from the camera.
  const engine::SceneObject& camera = followCamera->Owner();
  const glm::vec3 right = camera.Right();
  const glm::vec3 up = camera.Up();
  // Solves right * x + up * y = way on the ground by Cramer's rule, with `area` as the
  // determinant. For right (1, 0), up (0, 0.5) and way (0, 2), each as x and z, it is 0.5 and the
  // stick (0, 4), straight up. The camera has to look downwards to some degree, or its up has no
  // part on the ground.
  const float area = right.x * up.z - right.z * up.x;
  const glm::vec2 stick = glm::vec2(way.x * up.z - way.z * up.x, way.z * right.x - way.x * right.z) / area;
  // Slower near the goal, so as not to run past it.
  const float strength = std::min(1.0f, 0.25f + distance / 3);
  // At a distance of 0.75 the strength is 0.5, from 2.25 on it is 1. The division undoes the
  // scaling in OnInputChange: 0.5 goes out as 0.3125 and comes back as about 0.5.
  return glm::normalize(stick) * strength / kStickToStrength;
}

// ---- at stations

void MainPlayerController::OnEnterResourceProcessor(ResourceProcessor& processor, int itemId) {
  // On an automatic path he passes stations without trading.
  if (IsAutoPathing()) return;
  const IAutoPlay* bot = isAIEnable ? IAutoPlay::Current() : nullptr;
  // While isAIEnable is set just the station that the bot is heading for counts, and none if there
  // is no bot.
  if (isAIEnable && !(bot && bot->IsTargetProcessor(processor))) return;
  visits_.Enter(processor, itemId);
}

void MainPlayerController::OnExitResourceProcessor(ResourceProcessor& processor, int itemId) {
  // Passed on without the checks made on entering, so that a visit also ends when he leaves on an
  // automatic path.
  visits_.Leave(processor, itemId);
}

// ---- looks

void MainPlayerController::SetHat(int id, engine::Callback<> callback) {
  customController.SetHat(id, std::move(callback), false);
}
void MainPlayerController::PreviewHat(int id, engine::Callback<> callback) {
  customController.SetHat(id, std::move(callback), true);
}
void MainPlayerController::SetOutfit(int id, engine::Callback<> callback) {
  customController.SetOutFit(id, std::move(callback), false);
}

void MainPlayerController::WearOutfit(CharacterOutFit& outfit, HatLoader& hat) {
  hat.Owner().SetParent(outfit.HeadTransform.Get(), false);
  hat.Owner().SetLocalPosition({0, 0, 0});
  hat.Owner().SetLocalAngles({0, 0, 0});
  hat.FitToHead();
  // The hands pose the same character, so they need the new outfit's controller before they update
  // their animation.
  animationController = outfit.AnimationController;
  _inHandItemsController->SetAnimationController(animationController.Get());
  _inHandItemsController->UpdateAnimation();
}

void MainPlayerController::EnableHoverboardAnimation(bool isEnable, bool isPose) {
  if (!animationController) return;
  if (isEnable) return hoverboard_.Load(isPose);
  hoverboard_.PutAway();
  OnHoverboardChanged(false);
}

void MainPlayerController::OnHoverboardChanged(bool isPose) {
  if (!animationController) return;
  animationController->EnableHoverboard(hoverboard_.IsRidden());
  // In a pose his hands are shown empty, even if he carries something.
  animationController->EnableHoldingItem(!isPose && GetInHandItemNum() > 0);
}

void MainPlayerController::UpdateAnimatorStatus() {
  if (!animationController) return;
  if (UpgradeManager::Instance().IsRvBoostActive(UpgradeType::MOVE_MENT_SPEED)) {
    if (!hoverboard_.IsLoaded()) return EnableHoverboardAnimation(true, false);
    animationController->EnableHoverboard(true);
  }
  animationController->EnableHoldingItem(GetInHandItemNum() > 0);
}

std::shared_ptr<const engine::Texture> MainPlayerController::GetUICameraRender() {
  // The picture shows him with empty hands. DisableUiCamera is the counterpart: it drops the
  // texture and brings the holding pose back if he still carries something.
  if (animationController) animationController->EnableHoldingItem(false);
  uiRenderingCamera->Owner().SetActive(true);
  return uiRenderingCamera->FillTexture({512, 512});
}

void MainPlayerController::DisableUiCamera() {
  if (!uiRenderingCamera) return;
  uiRenderingCamera->DropTexture();
  uiRenderingCamera->Owner().SetActive(false);
  if (animationController && GetInHandItemNum() > 0) animationController->EnableHoldingItem(true);
}

void MainPlayerController::AdjustUiCameraForHats(HatType hatType) {
  uiRenderingCamera->Owner().SetLocalPosition(hatType == HatType::ChickenHat ? widerPlayerCameraPosition
                                                                             : origenPlayerCameraPosition);
}

// The distance is in fact the field of view, cut to a whole number: 42.7 gives 42. Without a
// camera it is 0.
int MainPlayerController::ReturnCameraDistance() const {
  return followCamera ? static_cast<int>(followCamera->FieldOfView) : 0;
}
void MainPlayerController::SetCameraDistance(int fieldOfView) {
  if (followCamera) followCamera->FieldOfView = static_cast<float>(fieldOfView);
}

}  // namespace game
