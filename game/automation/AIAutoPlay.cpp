#include "game/automation/AIAutoPlay.h"

#include <limits>
#include <utility>

#include "engine/base/Enumeration.h"
#include "engine/scene/Facts.h"
#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "game/automation/AutoPlayTravel.h"
#include "game/boosts/AtmMachine.h"
#include "game/progression/ProgressionEvents.h"
#include "game/progression/StartMoneyItem.h"
#include "game/progression/UnlockPlot.h"
#include "game/save/StateProperties.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/StageEvents.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/TrashBin.h"
#include "game/town/CarController.h"
#include "game/town/OverworldEntranceLoader.h"
#include "game/wallet/Wallet.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using engine::Time;
using framework::EventCenter;

const engine::Registered<AIAutoPlay> registeredAIAutoPlay;

// Whoever has not come to an end of what he began within this time looks for something else.
constexpr double kLongestErrand = 60;
constexpr float kIdleInterval = 0.2f;

bool HasCarDeliveryArrived() {
  const CarDeliveryManager* cars = CarDeliveryManager::Instance();
  return cars && cars->IsCarDeliveryActive();
}

}  // namespace

// ---- its life

void AIAutoPlay::OnCreated() {
  MonoSingletonPersistent::OnCreated();
  IAutoPlay::SetCurrent(engine::Ref<IAutoPlay>(this));
  engine::Facts::Add("errand", *this, [this] { return engine::EnumText(currentState); });
}

void AIAutoPlay::OnStart() {
  GameJoystick::OnStartAutoPlayLockMovement(true);
  EventCenter::RegisterEvent<OnSceneLoadedEvent, &AIAutoPlay::OnSceneLoaded>(this);
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &AIAutoPlay::OnEnterOverworld>(this);
  EventCenter::RegisterEvent<CleanReloadEvent, &AIAutoPlay::LeaveStore>(this);
  EventCenter::RegisterEvent<OnCurrencyUpdated, &AIAutoPlay::OnMoneyChanged>(this);
  EventCenter::RegisterEvent<OnBuyNodeWithData, &AIAutoPlay::OnBuyNode>(this);
  StartTask(popups.DealingPopup());
  StartTask(upgrades.LookingForUpgrades());
  StartTask(AutoPlayPopups::FollowingPointers());
  StartTask(AutoPlayPopups::FetchingRewards());
  if (MainPlayerController::Instance()) {
    SetupAtStoreMap();
  } else if (CarController::Instance()) {
    OnEnterOverworld();
  }
}

void AIAutoPlay::OnDestroyed() {
  walk.LetGo();
  if (CarController* car = CarController::Instance()) car->StopAiAutoDriving();
  GameJoystick::OnStartAutoPlayLockMovement(false);
}

void AIAutoPlay::LeaveStore() {
  StopTask(playing_);
  StopTask(action_);
  walk.LetGo();
}

void AIAutoPlay::OnEnterOverworld() {
  LeaveStore();
  StartTask(playing_, AutoPlayTravel::DriveToStore(destinationMap));
}

void AIAutoPlay::OnSceneLoaded() {
  LeaveStore();
  StartTask(playing_, WaitForStore());
}

engine::FrameTask AIAutoPlay::WaitForStore() {
  co_await engine::Until([] { return MainPlayerController::Instance() != nullptr; });
  SetupAtStoreMap();
}

void AIAutoPlay::SetupAtStoreMap() {
  walk.TakeOver(*MainPlayerController::Instance());
  upgrades.OnEnterStore();
  destinationMap = MapName::None;
  currentState = ActionState::WaitForWork;
  StartTask(playing_, Play());
}

void AIAutoPlay::OnMoneyChanged(OnCurrencyUpdated& event) {
  if (event.type == Wallet::OfStore().Type() && event.targetAmount > event.initAmount)
    upgrades.OnEarned(event.targetAmount - event.initAmount);
}

void AIAutoPlay::OnBuyNode(OnBuyNodeWithData&) {
  upgrades.OnGotThing();
}

// ---- errand after errand

engine::FrameTask AIAutoPlay::Play() {
  constexpr int kAnyLoad = std::numeric_limits<int>::max();
  int lightestLoad = kAnyLoad;
  for (double patience = 0; MainPlayerController::Instance();) {
    co_await engine::NextFrame();
    if (currentState == ActionState::WaitForWork || currentState == ActionState::WalkToUnlockableNode) {
      patience = kLongestErrand;
      lightestLoad = kAnyLoad;
    } else if (currentState == ActionState::WalkToResourceConsumer &&
               AutoPlayTargets::Hands().InHandItemNum() < lightestLoad) {
      // Whoever has goods for many stations gets on as long as they become fewer.
      patience = kLongestErrand;
      lightestLoad = AutoPlayTargets::Hands().InHandItemNum();
    }
    StartTask(action_, DoAction());
    while (action_ && patience > 0) {
      co_await engine::NextFrame();
      // Opening a row of presents may take a minute, and nobody walks meanwhile.
      if (!GameJoystick::AutoplayLockMovementConditon()) patience -= Time::Delta();
    }
    if (action_) {
      givenUp_.push_back(engine::EnumText(currentState) + " at " + *engine::Facts::Get("player"));
      framework::BvDebug::LogWarning("AIAutoPlay", "gave up: " + givenUp_.back());
      StopTask(action_);
      walk.Stop();
      currentState = ActionState::WaitForWork;
    } else {
      co_await engine::NextFrame();
      if (!MainPlayerController::Instance()) co_return;  // the store has been left meanwhile
      currentState = GetNextState();
    }
  }
}

engine::FrameTask AIAutoPlay::DoAction() {
  switch (currentState) {
    case ActionState::WaitForWork: co_await WaitForWork(); break;
    case ActionState::CheckForCash: co_await cash.CheckForCash(); break;
    case ActionState::FindResourceConsumer: targets.FindResourceConsumer(); break;
    case ActionState::FindResourceProducer: targets.FindResourceProducer(); break;
    case ActionState::WalkToResourceConsumer: co_await carrying.WalkToResourceConsumer(); break;
    case ActionState::WalkToResourceProducer: co_await carrying.WalkToResourceProducer(); break;
    case ActionState::WalkToUnlockableNode: co_await WalkToUnlockableNode(); break;
    case ActionState::CheckPutItemToProcessor: co_await carrying.CheckPutItemToProcessor(); break;
    case ActionState::ThrowItems: co_await carrying.ThrowItems(); break;
    case ActionState::WalkToCarDelivery: co_await carrying.WalkToCarDelivery(); break;
    case ActionState::WalkToOverworldEntrance: co_await WalkToOverworldEntrance(); break;
    default: break;
  }
}

AIAutoPlay::ActionState AIAutoPlay::GetNextState() {
  // Whoever can have something new goes there first, with whatever he carries.
  const bool isOnHisWay = currentState == ActionState::WalkToResourceProducer ||
                          currentState == ActionState::WalkToResourceConsumer;
  if (isOnHisWay && targets.HasUnlockableNode()) return ActionState::WalkToUnlockableNode;
  switch (currentState) {
    case ActionState::WaitForWork: return GetNextStateAfterWaitForWork();
    case ActionState::FindResourceConsumer: return GetNextStateAfterFindResourceConsumer();
    case ActionState::FindResourceProducer:
      return targets.targetProducer && (targets.targetConsumer || HasCarDeliveryArrived())
                 ? ActionState::WalkToResourceProducer
                 : GetIdleState();
    case ActionState::WalkToResourceConsumer:
      return targets.TakesMoreOfCarriedGoods() ? ActionState::CheckPutItemToProcessor : CarryOn();
    case ActionState::WalkToResourceProducer: return GetNextStateAfterWalkToResourceProducer();
    case ActionState::WalkToUnlockableNode: return CarryOn();
    case ActionState::WalkToCarDelivery: return GetNextStateAfterWalkToCarDelivery();
    case ActionState::GetCarDeliveryNeeds: return ActionState::FindResourceConsumer;
    default: return ActionState::WaitForWork;
  }
}

AIAutoPlay::ActionState AIAutoPlay::GetNextStateAfterWaitForWork() {
  destinationMap = AutoPlayTravel::GetMaptravelDestination();
  if (destinationMap != MapName::None) return ActionState::WalkToOverworldEntrance;
  if (targets.HasUnlockableNode()) return ActionState::WalkToUnlockableNode;
  if (cash.HasWork()) return ActionState::CheckForCash;
  // A car whose goods aren't to be had keeps nobody from his store.
  if (AutoPlayTargets::CanServeCarDelivery()) {
    return IsCarrying() ? ActionState::ThrowItems : ActionState::GetCarDeliveryNeeds;
  }
  return ActionState::FindResourceConsumer;
}

// Nothing can be carried anywhere just now, so that a little money is worth the way, too.
AIAutoPlay::ActionState AIAutoPlay::GetIdleState() {
  return cash.SetRegisterWithMoney() ? ActionState::CheckForCash : ActionState::WaitForWork;
}

AIAutoPlay::ActionState AIAutoPlay::GetNextStateAfterFindResourceConsumer() {
  if (!targets.targetConsumer) {
    return HasCarDeliveryArrived() ? ActionState::FindResourceProducer : GetIdleState();
  }
  return targets.targetConsumer->IsStockedByPlayer() ? ActionState::FindResourceProducer
                                                     : ActionState::FindResourceConsumer;
}

AIAutoPlay::ActionState AIAutoPlay::GetNextStateAfterWalkToResourceProducer() {
  if (AutoPlayTargets::HasCarDeliveryNeeds()) return ActionState::WalkToCarDelivery;
  return targets.targetConsumer && IsCarrying() ? ActionState::WalkToResourceConsumer
                                                : ActionState::WaitForWork;
}

AIAutoPlay::ActionState AIAutoPlay::GetNextStateAfterWalkToCarDelivery() {
  CarDeliveryManager* cars = CarDeliveryManager::Instance();
  if (!HasCarDeliveryArrived() || !cars->IsCompleted(-1)) return CarryOn();
  const int payment = cars->GetDeliveryValue(-1);
  if (NoTicketsAndNoInternetOrRv()) {
    cars->CheckDeliveryOrder(payment, -1);
  } else {
    cars->CheckDeliveryOrderWithRVBonus(payment, -1);
  }
  return ActionState::CheckForCash;
}

AIAutoPlay::ActionState AIAutoPlay::CarryOn() {
  if (!IsCarrying()) return ActionState::WaitForWork;
  return targets.FindConsumerForCarriedGoods() ? ActionState::WalkToResourceConsumer
                                               : ActionState::ThrowItems;
}

bool AIAutoPlay::IsCarrying() {
  return AutoPlayTargets::Hands().InHandItemNum() > 0;
}

// ---- errands of few steps

engine::FrameTask AIAutoPlay::WaitForWork() {
  co_await PickUpStartMoney();
  co_await engine::Seconds(kIdleInterval);
}

engine::FrameTask AIAutoPlay::PickUpStartMoney() {
  while (!PlayerPrefsProperties::HasStartMoney() && !StartMoneyItem::StartMoneyOnField().empty()) {
    co_await walk.WalkTo(StartMoneyItem::StartMoneyOnField().front()->Owner().Position());
    co_await engine::NextFrame();
  }
}

engine::FrameTask AIAutoPlay::WalkToUnlockableNode() {
  const engine::Ref<UnlockPlot> plot = targets.targetNode;
  if (!plot) co_return;
  const std::string key = plot->Key;
  // Pads are used again for other nodes.
  while (plot && plot->IsRunning() && plot->Key == key && !plot->IsPurchased && plot->CanBeBought()) {
    walk.StayAt(plot->Owner().Position());
    co_await engine::NextFrame();
  }
}

// Where the player gets into the car, and this store ends.
engine::FrameTask AIAutoPlay::WalkToOverworldEntrance() {
  co_await walk.WalkTo(OverworldEntranceLoader::Instance()->CarNodeTransform()->Position());
  while (true) co_await engine::NextFrame();
}

// ---- whom it trades with

bool AIAutoPlay::IsTargetProcessor(const ResourceProcessor& station) const {
  const ResourceProcessor* producer = targets.targetProducer.Get();
  switch (currentState) {
    case ActionState::WalkToResourceConsumer:
    case ActionState::CheckPutItemToProcessor: return &station == targets.targetConsumer.Get();
    case ActionState::ThrowItems: return dynamic_cast<const TrashBin*>(&station);
    case ActionState::WalkToResourceProducer:
      return producer && (&station == producer || station.ProduceItemId == producer->ProduceItemId);
    default: return false;
  }
}

}  // namespace game
