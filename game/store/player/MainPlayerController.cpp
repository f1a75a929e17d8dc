#include "game/store/player/MainPlayerController.h"

#include "engine/base/PerRun.h"
#include "engine/base/Text.h"
#include "engine/picture/Camera.h"
#include "engine/picture/Particles.h"
#include "engine/picture/VirtualCamera.h"
#include "engine/scene/Facts.h"
#include "engine/walk/Body.h"
#include "framework/EventCenter.h"
#include "game/growth/GrowthEvents.h"
#include "game/growth/GrowthProperties.h"
#include "game/growth/PlayerUpgradeConfig.h"
#include "game/growth/UpgradeManager.h"
#include "game/liveevents/LiveEventAccessManager.h"
#include "game/liveevents/LiveEventEvents.h"
#include "game/pass/BattlePassManager.h"
#include "game/popups/PopupEvents.h"
#include "game/save/StateProperties.h"
#include "game/stage/CameraManager.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/IAutoPlay.h"
#include "game/stage/LoadingScreen.h"
#include "game/stage/Occupation.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/StoreProperties.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/goods/ResourceProcesserHandler.h"
#include "game/store/people/CharacterAnimationController.h"
#include "game/store/player/AutoPathController.h"
#include "game/store/player/Errands.h"
#include "game/store/player/GoodsAdvice.h"
#include "game/store/player/GuideArrow.h"
#include "game/store/player/Hoverboard.h"
#include "game/store/player/IdleAdvice.h"
#include "game/store/player/PetManager.h"
#include "game/store/player/PlayerStay.h"
#include "game/store/player/PlayerWalk.h"
#include "game/store/player/Waymark.h"
#include "game/store/stations/StationVisits.h"
#include "game/tables/GameConfigTable.h"
#include "game/wardrobe/HatLoader.h"
#include "game/wardrobe/OutfitLoader.h"

namespace game {
namespace {

using framework::EventCenter;
namespace Saved = PlayerPrefsProperties;

const engine::Registered<MainPlayerController> registeredMainPlayerController;
engine::PerRun<engine::Ref<MainPlayerController>> instance;

constexpr glm::vec3 widerPlayerCameraPosition{0, 2.5f, 5};
constexpr glm::vec3 origenPlayerCameraPosition{0, 2, 4};

bool IsOnHisWay() {
  const MainPlayerController* player = MainPlayerController::Instance();
  return player && player->IsAutoPathing();
}
const Occupation walkingByHimself{&IsOnHisWay};

}  // namespace

struct MainPlayerController::Parts {
  explicit Parts(MainPlayerController& player)
      : walk(player),
        stay(player),
        errands(player),
        arrow(player, errands),
        hoverboard(player),
        visits(player),
        advice(player, errands.List()),
        idleAdvice(player, errands) {}

  PlayerWalk walk;
  PlayerStay stay;
  Errands errands;
  GuideArrow arrow;
  Hoverboard hoverboard;
  StationVisits visits;
  GoodsAdvice advice;
  IdleAdvice idleAdvice;
  std::unique_ptr<AutoPathController> autoPathController;
};

MainPlayerController::MainPlayerController() : parts_(std::make_unique<Parts>(*this)) {}
MainPlayerController::~MainPlayerController() = default;

engine::FieldList<MainPlayerController> MainPlayerController::Fields() {
  using P = MainPlayerController;
  return engine::Fields<&P::customController, &P::_inHandItemsController, &P::resourceProcesserHandler,
                        &P::playerModel, &P::followCamera, &P::smoke, &P::guideArrow, &P::waymark,
                        &P::uiRenderingCamera, &P::hoverboardRef, &P::originalCarryItemPosition,
                        &P::hoverboardCarryItemPosition>();
}

MainPlayerController* MainPlayerController::Instance() {
  return instance->Get();
}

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
  engine::Facts::Add("arrow", *this, [this] { return parts_->arrow.Tell(); });
  parts_->walk.Init();
}

void MainPlayerController::OnStart() {
  SetPlayerValues();
  parts_->autoPathController = std::make_unique<AutoPathController>(Owner(), playerModel);
  CameraManager::InitPlayerCamera(*followCamera);
  StartTask(parts_->errands.Watch());
  StartTask(parts_->arrow.Watch());
  StartTask(parts_->idleAdvice.Watch());
  GameJoystick::OnInputChange() +=
      engine::Callback<glm::vec2>::To<&MainPlayerController::OnInputChange>(this);

  if (LoadingScreen::IsShown()) {
    EventCenter::RegisterEvent<OnLoadingScreenHidden, &MainPlayerController::BeSeen>(this);
  } else {
    BeSeen();
  }
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &MainPlayerController::Release>(this);
  EventCenter::RegisterEvent<CleanReloadEvent, &MainPlayerController::Release>(this);
  EventCenter::RegisterEvent<ShowCharacterArrowEvent, &MainPlayerController::UpdateArrow>(this);
  EventCenter::RegisterEvent<UpdateStackEvent, &MainPlayerController::SetPlayerInHandCapacity>(this);
  EventCenter::RegisterEvent<OnCustomizeChange, &MainPlayerController::CalculateMoveSpeed>(this);
  EventCenter::RegisterEvent<OnShowFirstPopupEvent, &MainPlayerController::OnShowFirstPopup>(this);
  EventCenter::RegisterEvent<OnHidePopupEvent, &MainPlayerController::OnHidePopup>(this);
  EventCenter::RegisterEvent<OnAutoPathFinishEvent, &MainPlayerController::OnAutoPathFinish>(this);
}

void MainPlayerController::SetPlayerValues() {
  if (PlayerUpgradeConfig::Instance().IsInit()) SetPlayerInHandCapacity();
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
  parts_->visits.Stop();
  StopAllTasks();
  if (resourceProcesserHandler) resourceProcesserHandler->OnChangeMap();
  GameJoystick::OnInputChange() -=
      engine::Callback<glm::vec2>::To<&MainPlayerController::OnInputChange>(this);
  _inHandItemsController->ReturnItemsToPool();
  if (parts_->autoPathController) parts_->autoPathController->StopAutoPath();
}

void MainPlayerController::OnDestroyed() {
  DisableUiCamera();
  parts_->hoverboard.PutAway();
}

// ---- upgrades

void MainPlayerController::CalculateMoveSpeed() {
  speed = Saved::PlayerSpeed() * GameConfigTable::PlayerMovementSpeed();
}

float MainPlayerController::GetMoveSpeed() const {
  return Saved::PlayerSpeed();
}

void MainPlayerController::SetMoveSpeed(int newSpeed) {
  speed = Saved::PlayerSpeed() * static_cast<float>(newSpeed) * GameConfigTable::PlayerMovementSpeed();
}

void MainPlayerController::SetPlayerInHandCapacity() {
  const float season =
      BattlePassManager::Instance().GetSeasonalBuffValue(BattlePassRewardType::STACK_UPGRADE);
  Saved::PlayerTotalInHandCapacity.Set(
      static_cast<int>(season) +
      PlayerUpgradeConfig::Instance().GetStackValue(Saved::PlayerStackUpgradeLevel()) +
      Saved::PlayerIapExtraInHandCapacity());
  _inHandItemsController->SetInHandCapacity(Saved::PlayerTotalInHandCapacity());
}

// ---- what he carries

int MainPlayerController::GetInHandItemNum() const {
  return _inHandItemsController->InHandItemNum();
}

int MainPlayerController::GetInHandItemNumByType(int id) const {
  return id == -1 ? 0 : _inHandItemsController->GetItemNumById(id);
}

InHandItemList::Objects MainPlayerController::GetInHandItemsOfType(int id, int requestItemNum) {
  return _inHandItemsController->ReturnItemObjectsByTypeFromHand(id, requestItemNum);
}

// ---- walking

void MainPlayerController::OnInputChange(glm::vec2 newInput) {
  if (!followCamera || !animationController || isAIEnable) return;
  if (IsAutoPathing()) {
    // Also whatever holds him still lets go of the stick, such as a ride of the camera.
    if (newInput != glm::vec2(0)) StopAutoPath();
    return;
  }
  parts_->walk.Steer(newInput);
}

void MainPlayerController::OnUpdate() {
  parts_->stay.Update();
  if (!IsAutoPathing()) parts_->walk.Step(engine::Time::Delta());
}

const glm::vec3& MainPlayerController::CarryItemPosition() const {
  return parts_->hoverboard.IsRidden() ? hoverboardCarryItemPosition : originalCarryItemPosition;
}

// ---- by himself

void MainPlayerController::AutoPathToLiveEvent() {
  const LiveEventAccessManager* access = LiveEventAccessManager::Instance();
  if (autoPathType == AutoPathType::LiveEvent || !access) return;
  StartAutoPath(AutoPathType::LiveEvent, access->PathingTransform());
}

void MainPlayerController::StartAutoPath(AutoPathType type, engine::SceneObject* place) {
  if (!parts_->autoPathController || !animationController || !place) return;
  autoPathType = type;
  parts_->walk.LetGo();
  parts_->autoPathController->StartAutoPath(*place, *animationController);
}

void MainPlayerController::StopAutoPath() {
  if (IsAutoPathing()) parts_->autoPathController->StopAutoPath();
}

// ---- at stations

void MainPlayerController::OnEnterResourceProcessor(ResourceProcessor& processor, int itemId) {
  if (IsAutoPathing()) return;
  parts_->advice.Enter(processor, itemId);  // sees what he comes with
  parts_->visits.Enter(processor, itemId);
}

void MainPlayerController::OnExitResourceProcessor(ResourceProcessor& processor, int itemId) {
  parts_->visits.Leave(processor, itemId);
  parts_->advice.Leave(processor, itemId);
}

bool MainPlayerController::WantsToTradeWith(const ResourceProcessor& processor) const {
  if (!isAIEnable) return true;
  const IAutoPlay* bot = IAutoPlay::Current();
  return bot && bot->IsTargetProcessor(processor);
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
  hat.SitOn(outfit);
  animationController = dynamic_cast<CharacterAnimationController*>(outfit.AnimationController.Get());
  _inHandItemsController->SetAnimationController(animationController.Get());
  _inHandItemsController->UpdateAnimation();
}

void MainPlayerController::EnableHoverboardAnimation(bool isEnable, bool isPose) {
  if (!animationController) return;
  if (isEnable) return parts_->hoverboard.Load(isPose);
  parts_->hoverboard.PutAway();
  OnHoverboardChanged(false);
}

void MainPlayerController::OnHoverboardChanged(bool isPose) {
  if (!animationController) return;
  animationController->EnableHoverboard(parts_->hoverboard.IsRidden());
  animationController->EnableHoldingItem(!isPose && GetInHandItemNum() > 0);
}

void MainPlayerController::UpdateAnimatorStatus() {
  if (!animationController) return;
  if (UpgradeManager::Instance().IsRvBoostActive(UpgradeType::MOVE_MENT_SPEED)) {
    if (!parts_->hoverboard.IsLoaded()) return EnableHoverboardAnimation(true, false);
    animationController->EnableHoverboard(true);
  }
  animationController->EnableHoldingItem(GetInHandItemNum() > 0);
}

std::shared_ptr<const engine::Texture> MainPlayerController::GetUICameraRender() {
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

int MainPlayerController::ReturnCameraDistance() const {
  return followCamera ? static_cast<int>(followCamera->FieldOfView) : 0;
}
void MainPlayerController::SetCameraDistance(int fieldOfView) {
  if (followCamera) followCamera->FieldOfView = static_cast<float>(fieldOfView);
}

// ---- what his parts know

bool MainPlayerController::IsMoving() const {
  return parts_->walk.IsMoving();
}
bool MainPlayerController::IsGettingAhead() const {
  return parts_->walk.IsGettingAhead();
}
const glm::vec3& MainPlayerController::Movement() const {
  return parts_->walk.Movement();
}
float MainPlayerController::InputStrength() const {
  return parts_->walk.InputStrength();
}
engine::Visual* MainPlayerController::TargetGuideArrowRenderer() const {
  return parts_->arrow.Target();
}
void MainPlayerController::SetTargetGuideArrowRenderer(engine::Visual* target) {
  parts_->arrow.SetTarget(target);
}
void MainPlayerController::UpdateArrow() {
  parts_->arrow.UpdateArrow();
}
void MainPlayerController::Want(const Wish& wish) {
  parts_->errands.Want(wish);
}
void MainPlayerController::Forget(const engine::SceneObject& place) {
  parts_->errands.Forget(place);
}
void MainPlayerController::HintAt(engine::SceneObject& place, bool isAsked) {
  constexpr double kTimeToSetOff = 9;
  Want({.place = &place, .isAsked = isAsked, .end = engine::Time::Now() + kTimeToSetOff});
}
engine::SceneObject* MainPlayerController::PlaceShownByArrow() const {
  return parts_->errands.Place();
}
engine::SceneObject* MainPlayerController::PlaceForGoods() const {
  return parts_->errands.IsBringing() ? parts_->errands.Place() : nullptr;
}
bool MainPlayerController::IsFollowingArrow() const {
  return parts_->errands.IsOnHisWay();
}
bool MainPlayerController::IsSeeingTo(const ResourceProcessor& taker, int itemId) {
  const MainPlayerController* player = Instance();
  return player && player->parts_->errands.IsSeeingTo(taker, itemId);
}
int MainPlayerController::CountComingFor(const ResourceProcessor& source) {
  const MainPlayerController* player = Instance();
  return player ? player->parts_->errands.CountComingFor(source) : 0;
}
const PlayerStay& MainPlayerController::Stay() const {
  return parts_->stay;
}
void MainPlayerController::ShowFace() {
  parts_->walk.TurnToCamera();
}
glm::vec2 MainPlayerController::StickTowards(const glm::vec3& place) const {
  return parts_->walk.StickTowards(place);
}

// ---- who sends him somewhere

namespace {

void Ride(OnHoverboardEvent& event) {
  if (auto* player = MainPlayerController::Instance()) {
    player->EnableHoverboardAnimation(event.IsRidden, false);
  }
}
const framework::Hears<OnHoverboardEvent, &Ride> rides;

void WalkToLiveEvent() {
  if (auto* player = MainPlayerController::Instance()) player->AutoPathToLiveEvent();
}
const framework::Hears<OnWalkToLiveEvent, &WalkToLiveEvent> walksToLiveEvent;

}  // namespace

}  // namespace game
