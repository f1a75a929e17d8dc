#include "game/boosts/RvBoostObject.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "engine/walk/Area.h"
#include "framework/EventCenter.h"
#include "framework/SceneObjectApi.h"
#include "game/boosts/BoostsEvents.h"
#include "game/boosts/BusyGround.h"
#include "game/boosts/RvBoostSpawnManager.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/popups/BasePopup.h"
#include "game/popups/UIManager.h"
#include "game/progression/UnlockPlot.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/Localytics.h"
#include "game/stage/StageEvents.h"
#include "game/store/StoreEvents.h"
#include "game/store/building/CameraPanManager.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/PlayerStay.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<RvBoostObject> registeredRvBoostObject;

constexpr double kSecondsBetweenLooks = 0.5;
constexpr float kReach = 1.2f;
constexpr float kPlayer = 1.2f;  // as wide as he is

// Whoever comes to buy something often stops a step too early, and must find nothing else there.
bool IsBeforeOpenPad(const glm::vec3& place) {
  constexpr float kSteps = 1.5f;
  return std::ranges::any_of(UnlockPlot::UnlockPlots(), [&](const UnlockPlot* pad) {
    const auto* area = pad->IsPurchased || !pad->CanBeBought() ? nullptr : pad->Find<engine::Area>();
    return area && area->GetFootprint().Measure(engine::OnGround(place)).distance < kReach + kPlayer + kSteps;
  });
}

}  // namespace

engine::FieldList<RvBoostObject> RvBoostObject::Fields() {
  return engine::Fields<&RvBoostObject::type, &RvBoostObject::model, &RvBoostObject::takenParticle>();
}

// ---- its place

bool RvBoostObject::CanLieAt(const glm::vec3& place) {
  constexpr float kCustomer = 0.5f;
  return !FindBusyGround(place, kReach + kPlayer) && !IsInQueue(place, kReach + kCustomer) &&
         !IsBeforeOpenPad(place);
}

// For what has been built or may be bought here meanwhile, or a car that has come.
engine::FrameTask RvBoostObject::MakeRoom() {
  while (spawnPoint && (BasePopup::IsAnyPopupOpened() || CanLieAt(spawnPoint->Owner().Position()))) {
    co_await engine::Seconds(kSecondsBetweenLooks);
  }
  if (spawnPoint) AutoDestroyObject();
}

void RvBoostObject::KeepOffWay(OnWayLaidEvent& event) {
  const glm::vec3 gap = event.Place - Owner().Position();
  if (IsLying() && glm::length(engine::OnGround(gap)) < kReach + kPlayer) event.IsTaken = true;
}

// ---- its time

void RvBoostObject::OnStart() {
  destroyDelay = RvBoosterConfigTable::InStoreDuration();
  StartAutoDestroy();
  StartTask(MakeRoom());
  EventCenter::RegisterEvent<OnGetBoostRewardInStore, &RvBoostObject::OnGetBoostReward>(this);
  EventCenter::RegisterEvent<OnPlayerUpdateMoveStateEvent, &RvBoostObject::CheckIfShowRvBoostPopup>(this);
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &RvBoostObject::AutoDestroyObject>(this);
  EventCenter::RegisterEvent<OnWayLaidEvent, &RvBoostObject::KeepOffWay>(this);
}

void RvBoostObject::StartAutoDestroy() {
  startTime = engine::Time::Now();
  if (destroyDelay <= 0) return AutoDestroyObject();
  if (autoDestroyFrameTask) return;
  autoDestroyFrameTask = framework::SceneObjectApi::DelayCallback(this, static_cast<float>(destroyDelay),
                                                                  [this] { AutoDestroyObject(); });
}

void RvBoostObject::StopAutoDestroy() {
  if (!autoDestroyFrameTask) return;
  destroyDelay -= engine::Time::Now() - startTime;
  StopTask(autoDestroyFrameTask);
}

void RvBoostObject::AutoDestroyObject() {
  if (std::exchange(isTaken_, true)) return;
  StopTask(autoDestroyFrameTask);
  if (auto* boosts = RvBoostSpawnManager::Instance()) {
    boosts->OnBoostHidden();
    boosts->RemoveShowingOrActivatedBoost(type);
  }
  Owner().Destroy();
}

void RvBoostObject::FreeSpawnPoint() {
  if (spawnPoint) spawnPoint->isUsed = false;
  spawnPoint = {};
}

void RvBoostObject::OnDestroyed() {
  FreeSpawnPoint();
}

// ---- the player

void RvBoostObject::OnAreaEntered(engine::Body& visitor) {
  if (!MainPlayerController::IsPlayer(visitor)) return;
  const MainPlayerController& player = *MainPlayerController::Instance();
  if (player.isAIEnable || isTaken_) return;
  const int store = static_cast<int>(PlayerPrefsProperties::CurrentMap()) + 1;
  const int carried = player.GetInHandItemNum();
  Localytics::Log_InteractWithObject("rv_boost", carried, carried, 0, engine::Format("{0}rv_boost", store), 0,
                                     0, 0);
  StopAutoDestroy();
  isPlayerIn = true;
  cameByArrow_ = player.IsFollowingArrow();
  isPopupShown = false;
}

void RvBoostObject::OnAreaLeft(engine::Body& visitor) {
  if (!MainPlayerController::IsPlayer(visitor) || !isPlayerIn || isTaken_) return;
  isPlayerIn = false;
  StartAutoDestroy();
}

void RvBoostObject::CheckIfShowRvBoostPopup(OnPlayerUpdateMoveStateEvent& event) {
  StopTask(offering_);
  if (event.IsMoving || !isPlayerIn || isPopupShown || isTaken_) return;
  // A popup or a ride of the camera has stopped him, or an order hangs there to be read.
  const CameraPanManager* camera = CameraPanManager::Instance();
  if (BasePopup::PopupNum() > 0 || (camera && camera->HoldsPlayer())) return;
  StartTask(offering_, OfferOnceHeStays());
}

// It lies where people walk: whoever only sets his thumb down anew goes on at once, and wants no box in his
// way, least of all while he brings goods somewhere or follows an arrow. Whoever leaves the store stops, too,
// and must not take it along.
engine::FrameTask RvBoostObject::OfferOnceHeStays() {
  constexpr float kSeconds = 0.3f;
  constexpr float kSecondsOnHisWay = 1.5f;
  const MainPlayerController* player = MainPlayerController::Instance();
  const bool isOnHisWay = cameByArrow_ || (player && player->GetInHandItemNum() > 0);
  const float patience = isOnHisWay ? kSecondsOnHisWay : kSeconds;
  while (PlayerStay::SecondsAt(Owner()) < patience) co_await engine::NextFrame();
  if (isTaken_ || !isPlayerIn || BasePopup::PopupNum() > 0) co_return;
  isPopupShown = true;
  BasePopup::StampClickOpenTime();
  if (auto* interface = UIManager::Instance()) interface->OpenRvBoostPopup(type);
}

void RvBoostObject::OnGetBoostReward(OnGetBoostRewardInStore& event) {
  if (event.Type != type || std::exchange(isTaken_, true)) return;
  StopTask(autoDestroyFrameTask);
  if (auto* boosts = RvBoostSpawnManager::Instance()) {
    boosts->OnBoostHidden();
    // What has a time rests once that is over.
    if (type == RvBoosterType::MONEY) boosts->RemoveShowingOrActivatedBoost(type);
  }
  StartTask(FlyToPlayer());
}

engine::FrameTask RvBoostObject::FlyToPlayer() {
  for (engine::SceneObject* part : std::vector(Owner().Children())) {
    const bool isNeeded = part == model.Get() || (takenParticle && part == &takenParticle->Owner());
    if (!isNeeded) part->SetActive(false);
  }
  constexpr float kSeconds = 0.45f;
  constexpr float kHeight = 2.6f;
  if (model) {
    const glm::vec3 start = model->Position();
    for (float part = 0; part < 1; part += engine::Time::Delta() / kSeconds) {
      const MainPlayerController* player = MainPlayerController::Instance();
      if (!player) break;
      const glm::vec3 end = player->Owner().Position() + glm::vec3(0, 1, 0);
      const glm::vec3 up(0, kHeight * 4 * part * (1 - part), 0);
      model->SetPosition(glm::mix(start, end, part * part) + up);
      model->SetLocalScale(glm::vec3(1 - 0.7f * part * part));
      co_await engine::NextFrame();
    }
    if (takenParticle) takenParticle->Owner().SetPosition(model->Position());
    model->SetActive(false);
  }
  if (takenParticle) takenParticle->Play();
  Owner().DestroyAfter(1.5);
}

}  // namespace game
