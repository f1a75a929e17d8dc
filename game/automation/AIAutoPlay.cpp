#include "game/automation/AIAutoPlay.h"

#include <algorithm>

#include "engine/base/Enumeration.h"
#include "engine/scene/Facts.h"
#include "engine/scene/World.h"
#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "game/automation/AutoPlaySetting.h"
#include "game/automation/AutoPlayTravel.h"
#include "game/progression/UnlockPlot.h"
#include "game/shell/OverworldEntranceLoader.h"
#include "game/shell/UIManager.h"
#include "game/store/CarDeliveryManager.h"
#include "game/store/CarDeliveryMoneyTable.h"
#include "game/store/CarProducer.h"
#include "game/store/CashRegister.h"
#include "game/store/FoodCounter.h"
#include "game/store/FoodProcessor.h"
#include "game/store/GameJoystick.h"
#include "game/store/InHandItemsController.h"
#include "game/store/MainPlayerController.h"
#include "game/store/MoneyPack.h"
#include "game/store/MoneyStack.h"
#include "game/store/ProcessorsManager.h"
#include "game/store/ProducerManager.h"
#include "game/store/Shelf.h"
#include "game/store/StartMoneyItem.h"
#include "game/store/TrashBin.h"
#include "game/tables/config/MapUnlockConfigTable.h"
#include "game/tables/save/Collections.h"
#include "game/tables/save/PlayerPrefsProperties.h"
#include "game/tables/save/SaveDataManager.h"
#include "game/terms/Events.h"
#include "game/town/CarController.h"
#include "game/ui/BasePopup.h"

namespace game {
namespace {

using engine::Time;
using framework::EventCenter;

const engine::Registered<AIAutoPlay> registered;

// Whoever has not come to an end of what he began within this time looks for something else.
constexpr double kLongestErrand = 60;
constexpr double kAnswerTime = 0.5;
constexpr double kPatience = 20;  // with a popup that somebody else should answer
constexpr double kBetweenPopups = 2;
constexpr float kTimeToOpen = 1;
constexpr float kIdleInterval = 0.2f;
constexpr float kRegisterInterval = 0.5f;
constexpr float kReceiveInterval = 0.8f;
constexpr double kLongestRipening = 1.5;  // of the next one, before it goes with what it has
constexpr float kThrowInterval = 0.5f;
constexpr float kDeliveryInterval = 1;
constexpr glm::vec3 kBesideCar{3, 0, 0};
constexpr float kStepAside = 1.5f;
constexpr float kStepToPutDown = 2;

bool HasCarDeliveryArrived() {
  const CarDeliveryManager* cars = CarDeliveryManager::Instance();
  return cars && cars->IsCarDeliveryActive();
}

// What was paid for deliveries, where it lies on its own table.
CarDeliveryMoneyTable* FindDeliveryMoney() {
  CarDeliveryMoneyTable* found = nullptr;
  engine::World::Visit<CarDeliveryMoneyTable>([&](CarDeliveryMoneyTable& table) {
    if (table.CarMoneyStack() && table.CarMoneyStack()->OnTableMoney() > 0) found = &table;
  });
  return found;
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
  EventCenter::RegisterEvent<OnBuyNodeWithData, &AIAutoPlay::OnBuyNode>(this);
  StartTask(AnswerPopups());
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
  destinationMap = MapName::None;
  currentState = ActionState::WaitForWork;
  StartTask(playing_, Play());
}

void AIAutoPlay::OnBuyNode(OnBuyNodeWithData& event) {
  const auto row = MapUnlockConfigTable::Instance().TryGetUnlockConfigData(event.Key);
  if (row) upgrades.OnPadBought(row->Price());
}

engine::FrameTask AIAutoPlay::AnswerPopups() {
  while (true) {
    co_await engine::Until([] { return BasePopup::LastOpened() != nullptr; });
    const engine::Ref<BasePopup> popup = BasePopup::LastOpened();
    if (popup->GetPopupType() == PopUpType::Upgrade) {
      co_await upgrades.BuyUpgrades();
      co_await engine::Until([&popup] { return popup.Get() != BasePopup::LastOpened(); });
      continue;
    }
    const bool isMine = Contains(AutoPlaySetting::Instance().AutoClosePopupTypes, popup->GetPopupType());
    co_await engine::RealSeconds(isMine ? kAnswerTime : kPatience);
    if (popup && popup.Get() == BasePopup::LastOpened()) popup->OnClickCloseButton();
    co_await engine::RealSeconds(kBetweenPopups);
  }
}

// ---- errand after errand

engine::FrameTask AIAutoPlay::Play() {
  for (double latest = 0; MainPlayerController::Instance();) {
    co_await engine::NextFrame();
    if (currentState == ActionState::WaitForWork) latest = Time::Now() + kLongestErrand;
    StartTask(action_, DoAction());
    co_await engine::Until([this, latest] { return !action_ || Time::Now() > latest; });
    if (action_) {
      givenUp_.push_back(engine::EnumText(currentState) + " at " + *engine::Facts::Get("player"));
      framework::BvDebug::LogWarning("AIAutoPlay", "gave up: " + givenUp_.back());
      StopTask(action_);
      walk.Stop();
      currentState = ActionState::WaitForWork;
    } else {
      co_await engine::NextFrame();
      currentState = GetNextState();
    }
  }
}

engine::FrameTask AIAutoPlay::DoAction() {
  switch (currentState) {
    case ActionState::WaitForWork: co_await WaitForWork(); break;
    case ActionState::CheckForCash: co_await CheckForCash(); break;
    case ActionState::FindResourceConsumer: targets.FindResourceConsumer(); break;
    case ActionState::FindResourceProducer: targets.FindResourceProducer(); break;
    case ActionState::WalkToResourceConsumer: co_await WalkToResourceConsumer(); break;
    case ActionState::WalkToResourceProducer: co_await WalkToResourceProducer(); break;
    case ActionState::WalkToUnlockableNode: co_await WalkToUnlockableNode(); break;
    case ActionState::CheckPutItemToProcessor: co_await CheckPutItemToProcessor(); break;
    case ActionState::ThrowItems: co_await ThrowItems(); break;
    case ActionState::WalkToCarDelivery: co_await WalkToCarDelivery(); break;
    case ActionState::WalkToOverworldEntrance: co_await WalkToOverworldEntrance(); break;
    default: break;
  }
}

AIAutoPlay::ActionState AIAutoPlay::GetNextState() {
  switch (currentState) {
    case ActionState::WaitForWork: return GetNextStateAfterWaitForWork();
    case ActionState::FindResourceConsumer: return GetNextStateAfterFindResourceConsumer();
    case ActionState::FindResourceProducer:
      return targets.targetProducer && (targets.targetConsumer || HasCarDeliveryArrived())
                 ? ActionState::WalkToResourceProducer
                 : GetIdleState();
    case ActionState::WalkToResourceConsumer: return GetNextStateAfterWalkToResourceConsumer();
    case ActionState::WalkToResourceProducer: return GetNextStateAfterWalkToResourceProducer();
    case ActionState::WalkToCarDelivery: return GetNextStateAfterWalkToCarDelivery();
    case ActionState::GetCarDeliveryNeeds: return ActionState::FindResourceConsumer;
    default: return ActionState::WaitForWork;
  }
}

AIAutoPlay::ActionState AIAutoPlay::GetNextStateAfterWaitForWork() {
  destinationMap = AutoPlayTravel::GetMaptravelDestination();
  if (destinationMap != MapName::None) return ActionState::WalkToOverworldEntrance;
  if (targets.HasUnlockableNode()) return ActionState::WalkToUnlockableNode;
  if (targets.SetTargetRegister() || FindDeliveryMoney()) return ActionState::CheckForCash;
  // A car whose goods aren't to be had keeps nobody from his store.
  if (AutoPlayTargets::CanServeCarDelivery()) {
    return InHandItemNum() > 0 ? ActionState::ThrowItems : ActionState::GetCarDeliveryNeeds;
  }
  return ActionState::FindResourceConsumer;
}

// Nothing can be carried anywhere just now, so that a little money is worth the way, too.
AIAutoPlay::ActionState AIAutoPlay::GetIdleState() {
  return targets.SetRegisterWithMoney() ? ActionState::CheckForCash : ActionState::WaitForWork;
}

AIAutoPlay::ActionState AIAutoPlay::GetNextStateAfterFindResourceConsumer() {
  if (!targets.targetConsumer) {
    return HasCarDeliveryArrived() ? ActionState::FindResourceProducer : GetIdleState();
  }
  // Nobody but their own workers can stock the others.
  const ResourceProcessorType type = targets.targetConsumer->ProcessorType;
  const bool isStocked = type == ResourceProcessorType::Shelf ||
                         type == ResourceProcessorType::FoodProcessor ||
                         type == ResourceProcessorType::FoodCounter;
  return isStocked ? ActionState::FindResourceProducer : ActionState::FindResourceConsumer;
}

AIAutoPlay::ActionState AIAutoPlay::GetNextStateAfterWalkToResourceConsumer() {
  ResourceProcessor* consumer = targets.targetConsumer.Get();
  if (InHandItemNum() > 0 && consumer) {
    const auto* machine = dynamic_cast<FoodProcessor*>(consumer);
    const bool takesMore = machine ? machine->GetAvailableConsumeItemNum(Hands().GetLastItemType()) > 0
                                   : !consumer->IsFullConsumed();
    if (takesMore) return ActionState::CheckPutItemToProcessor;
  }
  return CarryOn();
}

AIAutoPlay::ActionState AIAutoPlay::GetNextStateAfterWalkToResourceProducer() {
  if (AutoPlayTargets::HasCarDeliveryNeeds(Hands().GetLastItemType())) return ActionState::WalkToCarDelivery;
  return targets.targetConsumer && InHandItemNum() > 0 ? ActionState::WalkToResourceConsumer
                                                       : ActionState::WaitForWork;
}

AIAutoPlay::ActionState AIAutoPlay::GetNextStateAfterWalkToCarDelivery() {
  CarDeliveryManager* cars = CarDeliveryManager::Instance();
  if (!HasCarDeliveryArrived() || !cars->IsCompleted(-1)) return CarryOn();
  cars->CheckDeliveryOrderWithRVBonus(cars->GetDeliveryValue(-1), -1);
  return ActionState::CheckForCash;
}

AIAutoPlay::ActionState AIAutoPlay::CarryOn() {
  if (InHandItemNum() == 0) return ActionState::WaitForWork;
  ResourceProcessor* consumer = AutoPlayTargets::FindConsumerForResourceType(Hands().GetLastItemType());
  if (!consumer) consumer = AutoPlayTargets::FindConsumerForResourceType(Hands().GetFirstItemType());
  if (!consumer) return ActionState::ThrowItems;
  targets.targetConsumer = consumer;
  return ActionState::WalkToResourceConsumer;
}

// ---- the errands

engine::FrameTask AIAutoPlay::WaitForWork() {
  targets.ResetAtWaitForWork();
  co_await PickUpStartMoney();
  co_await BuyUpgrades();
  co_await engine::Seconds(kIdleInterval);
}

engine::FrameTask AIAutoPlay::PickUpStartMoney() {
  while (!StartMoneyItem::AreAllPicked() && !StartMoneyItem::StartMoneyOnField().empty()) {
    co_await walk.WalkTo(StartMoneyItem::StartMoneyOnField().front()->Owner().Position());
    co_await engine::NextFrame();
  }
}

// Opens their panel, which is answered like any other popup.
engine::FrameTask AIAutoPlay::BuyUpgrades() {
  if (!AutoPlaySetting::Instance().BuyUpgrade) co_return;
  if (PlayerPrefsProperties::CurrentTutorialGuide() != TutorialGuideStep::Finished) co_return;
  upgrades.SetCheapestUpgrade();
  if (!upgrades.IsCheapestWorthwhile() || BasePopup::LastThatHoldsPlayer()) co_return;
  if (UIManager* interface = UIManager::Instance()) interface->OpenPopUp(PopUpType::Upgrade);
  co_await engine::Seconds(kTimeToOpen);
  co_await engine::Until([] { return !BasePopup::LastThatHoldsPlayer(); });
}

engine::FrameTask AIAutoPlay::CheckForCash() {
  engine::Ref<MoneyGroup> money;
  if (const CarDeliveryMoneyTable* deliveries = FindDeliveryMoney()) {
    money = deliveries->CarMoneyStack();
    walk.MoveCharacter(deliveries->WorkerPositon());
  } else if (const auto counter = engine::Ref<FoodCounter>::Cast(targets.targetRegister.Get())) {
    money = counter->moneyPack;
    walk.MoveCharacter(counter->GetWorkerPoint(-1));
    while (counter && !counter->IsCashierIn && counter->isFirstCustomerSatisfiable())
      co_await engine::Seconds(kRegisterInterval);
  } else if (const auto table = engine::Ref<CashRegister>::Cast(targets.targetRegister.Get())) {
    money = table->_moneyPack;
    walk.MoveCharacter(table->PlayerPoint());
    while (table && !table->CashierInRange && table->customerNum > 0)
      co_await engine::Seconds(kRegisterInterval);
  }
  co_await WaitReceiveMoney(money);
}

engine::FrameTask AIAutoPlay::WaitReceiveMoney(engine::Ref<MoneyGroup> money) {
  for (size_t i = 0; money && i < money->moneyStacks.size(); ++i) {
    const engine::Ref<MoneyStack> stack = money->moneyStacks[i];
    if (!stack || stack->CurrMoney() <= 0) continue;
    walk.MoveCharacter(stack->Owner().Position());
    while (stack && stack->CurrMoney() > 0) co_await engine::NextFrame();
  }
}

engine::FrameTask AIAutoPlay::WalkToResourceConsumer() {
  const ResourceProcessor* consumer = targets.targetConsumer.Get();
  if (!consumer) co_return;
  for (const int itemId : {Hands().GetLastItemType(), Hands().GetFirstItemType()}) {
    if (consumer->GetAvailableConsumeItemNum(itemId) <= 0) continue;
    co_await walk.WalkTo(consumer->GetWorkerPoint(itemId));
    co_return;
  }
}

engine::FrameTask AIAutoPlay::WalkToResourceProducer() {
  if (!targets.targetProducer) co_return;
  co_await walk.WalkTo(ProducerPoint());
  int received = InHandItemNum();
  for (double last = Time::Now(); IsMoreToReceive() && Time::Now() < last + kLongestRipening;) {
    co_await engine::Seconds(kReceiveInterval);
    if (std::exchange(received, InHandItemNum()) != received) last = Time::Now();
  }
}

bool AIAutoPlay::IsMoreToReceive() {
  const ResourceProcessor* producer = targets.targetProducer.Get();
  if (!producer || !Hands().HasSlotAvailableForResourceItem()) return false;
  if (producer->ProcessorType == ResourceProcessorType::FoodProcessor) return producer->ProducedItemNum() > 0;
  const auto& holders = ProducerManager::Instance().GetAvailableList(producer->ProduceItemId);
  if (producer->ProcessorType == ResourceProcessorType::CarProducer) return !holders.empty();
  if (!holders.empty() && holders.front().Get() != producer) {
    targets.targetProducer = holders.front();
    walk.MoveCharacter(ProducerPoint());
  } else {
    StepAside();
  }
  return true;
}

glm::vec3 AIAutoPlay::ProducerPoint() const {
  return targets.targetProducer->GetWorkerPoint(targets.targetProducer->ProduceItemId);
}

// Around in the field, for what is ripe next.
void AIAutoPlay::StepAside() {
  const glm::vec3 station = targets.targetProducer->Owner().Position();
  const glm::vec3 way = station - PlayerPosition();
  if (way.x == 0 && way.z == 0) return;
  const float step = way.x < 0 || way.z < 0 ? -kStepAside : kStepAside;
  walk.MoveCharacter(ProducerPoint() + glm::vec3(step, 0, step));
}

engine::FrameTask AIAutoPlay::WalkToUnlockableNode() {
  const engine::Ref<UnlockPlot> plot = targets.targetNode;
  if (!plot) co_return;
  const std::string key = plot->Key;
  walk.MoveCharacter(plot->Owner().Position());
  // Pads are used again for other nodes.
  while (plot && plot->IsRunning() && plot->Key == key && !plot->IsPurchased &&
         SaveDataManager::Instance().CurrentMoney() > 0) {
    co_await engine::NextFrame();
  }
}

engine::FrameTask AIAutoPlay::CheckPutItemToProcessor() {
  if (!targets.targetConsumer) co_return;
  const glm::vec3 position = PlayerPosition();
  const float side =
      targets.targetConsumer->Owner().Position().x < position.x ? -kStepToPutDown : kStepToPutDown;
  co_await walk.WalkTo(position + glm::vec3(side, 0, kStepToPutDown));
}

engine::FrameTask AIAutoPlay::ThrowItems() {
  const TrashBin* bin = ProcessorsManager::Instance()->GetClosestTrashBin(PlayerPosition());
  if (!bin) co_return;
  walk.MoveCharacter(bin->GetWorkerPoint(-1));
  while (InHandItemNum() > 0) co_await engine::Seconds(kThrowInterval);
}

engine::FrameTask AIAutoPlay::WalkToCarDelivery() {
  const CarDeliveryManager* cars = CarDeliveryManager::Instance();
  if (!cars || !cars->CarWaitPoint()) co_return;
  co_await walk.WalkTo(cars->CarWaitPoint()->Position() + kBesideCar);
  const int carried = InHandItemNum();
  while (InHandItemNum() == carried && AutoPlayTargets::HasCarDeliveryNeeds(Hands().GetLastItemType())) {
    co_await engine::Seconds(kDeliveryInterval);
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
    case ActionState::ThrowItems: return station.ProcessorType == ResourceProcessorType::TrashBin;
    case ActionState::WalkToResourceProducer:
      return producer && (&station == producer || station.ProduceItemId == producer->ProduceItemId);
    default: return false;
  }
}

// ---- the player

const InHandItemsController& AIAutoPlay::Hands() const {
  return *MainPlayerController::Instance()->InHandItems();
}
int AIAutoPlay::InHandItemNum() const {
  return MainPlayerController::Instance()->GetInHandItemNum();
}
glm::vec3 AIAutoPlay::PlayerPosition() const {
  return MainPlayerController::Instance()->Owner().Position();
}

}  // namespace game
