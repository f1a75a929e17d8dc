#include "game/store/people/CustomerController.h"

#include <string>
#include <utility>

#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "framework/SceneObjectApi.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/stage/StageEvents.h"
#include "game/store/NormalObjectPool.h"
#include "game/store/StoreEvents.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/people/CharacterAnimationController.h"
#include "game/store/people/CustomerGestures.h"
#include "game/store/people/CustomerManager.h"
#include "game/store/people/CustomerUIView.h"
#include "game/store/people/NavAgentPriorityHandler.h"
#include "game/store/people/WornGoods.h"
#include "game/store/stations/CustomerPoint.h"
#include "game/store/stations/FoodCounter.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/Shelf.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"

namespace game {

using framework::BvDebug;
using framework::EventCenter;
using framework::SceneObjectApi;

namespace {

const engine::Registered<CustomerController> registeredCustomerController;

constexpr float kSecondsBetweenSearches = 0.5f;

}  // namespace

engine::FieldList<CustomerController> CustomerController::Fields() {
  using C = CustomerController;
  return CharacterController::Fields() +
         engine::Fields<&C::CustomerType, &C::boxTransform, &C::basketTransform, &C::_inHandItemsController,
                        &C::inHandItemControllerWalkingPos, &C::needItemRange, &C::countItemRange>();
}

void CustomerController::OnCreated() {
  CharacterController::OnCreated();
  if (!_navMeshAgent) return;
  const float ratio = GameConfigTable::CustomerMovementSpeedRatio();
  _navMeshAgent->Speed *= RvBoosterConfigTable::GlobalMovementSpeedMultiplier() * ratio;
  _navMeshAgent->AngularSpeed *= ratio;
  _navMeshAgent->AvoidancePriority = NavAgentPriorityHandler::GetCurrentPriority();
  Owner().Name = std::to_string(_navMeshAgent->AvoidancePriority);
  EnableNavAgent(false);
}

// ---- a visit

void CustomerController::Init() {
  EventCenter::RegisterEvent<CleanReloadEvent, &CustomerController::ReturnCustomerToPool>(this);
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &CustomerController::ReturnCustomerToPool>(this);
  lastServed_ = engine::Time::Now();
  NormalObjectPool* pool = NormalObjectPool::Instance();
  if (!pool) return StartShopping();
  const auto isStillHere = [this, visit = ++visit_] { return visit == visit_; };
  pool->FetchCustomerRequirementFromPool(Owner(), {this,
                                                   [this, pool, isStillHere](CustomerUIView& view) {
                                                     if (isStillHere()) {
                                                       OnViewArrived(view);
                                                     } else {
                                                       pool->ReturnCustomerRequirementToPool(view);
                                                     }
                                                   },
                                                   [this, isStillHere] {
                                                     if (isStillHere()) StartShopping();
                                                   }});
}

void CustomerController::OnViewArrived(CustomerUIView& view) {
  customerUIView = &view;
  view.Init();
  StartShopping();
}

void CustomerController::StartShopping() {
  if (!GenerateResourceNeeds()) return ReturnCustomerToPool();
  CheckIfNeedBasket();
  currentState = IsInRestaurant ? ActionState::FindTargetFoodCounter : ActionState::FindTargetShelf;
  DoAction();
}

void CustomerController::ReturnCustomerToPool() {
  EventCenter::UnregisterEvent<CleanReloadEvent, &CustomerController::ReturnCustomerToPool>(this);
  EventCenter::UnregisterEvent<OnEnterOverWorldEvent, &CustomerController::ReturnCustomerToPool>(this);
  ++visit_;
  StopAllTasks();
  if (IsEating()) currentProcessor->CustomerPoints->StopLingering(*seat_);
  EnableNavAgent(false);
  order.Clear();
  hands.End();
  if (auto* worn = Find<WornGoods>()) worn->TakeOffAll();
  currentNeed_ = 0;
  collectedTypeNum = 0;
  currentProcessor = {};
  selectedRegister = {};
  seat_ = nullptr;
  CustomerUIView* view = std::exchange(customerUIView, {}).Get();
  if (view) view->ResetUI();
  NormalObjectPool* pool = NormalObjectPool::Instance();
  if (view && pool) pool->ReturnCustomerRequirementToPool(*view);
  if (CustomerManager* manager = CustomerManager::Instance()) LeaveTo(*manager);
}

void CustomerController::LeaveTo(CustomerManager& manager) {
  manager.ReturnCustomerToPool(*this, CustomerType);
}

double CustomerController::SecondsWaited() const {
  return engine::Time::Now() - lastServed_;
}

// ---- one step after another

void CustomerController::StateTransition() {
  StopTask(nextStep_);
  nextStep_ = SceneObjectApi::DelayFrame(this, 1, [this] {
    currentState = ChooseNextState();
    DoAction();
  });
}

void CustomerController::DoAction() {
  switch (currentState) {
    case ActionState::FindTargetShelf: return FindTargetShelf();
    case ActionState::CollectItem: return CollectItem();
    case ActionState::MoveToRegister: return MoveToRegister();
    case ActionState::Exit: return Exit();
    case ActionState::FindTargetFoodCounter: return FindTargetFoodCounter();
    case ActionState::WaitForTarget: return WaitForTarget();
    case ActionState::Eat: StartTask(Eat()); return;
  }
}

CustomerController::ActionState CustomerController::ChooseNextState() {
  switch (currentState) {
    case ActionState::FindTargetShelf:
    case ActionState::FindTargetFoodCounter:
      return currentProcessor ? ActionState::CollectItem : ActionState::WaitForTarget;
    case ActionState::WaitForTarget:
      return IsInRestaurant ? ActionState::FindTargetFoodCounter : ActionState::FindTargetShelf;
    case ActionState::CollectItem: return NextStateAfterCollectItem();
    case ActionState::MoveToRegister:
      if (!selectedRegister) return ActionState::MoveToRegister;
      SendBoughtItemsEvent();
      return ActionState::Exit;
    case ActionState::Eat: return ActionState::Exit;
    case ActionState::Exit: break;
  }
  return currentState;
}

CustomerController::ActionState CustomerController::NextStateAfterCollectItem() {
  if (!currentProcessor) {
    BvDebug::LogErrorFormat("CustomerController",
                            "NextStateAfterCollectItem: currentProcessor=null! currentStateIndex={0}",
                            static_cast<int>(currentState));
    return ActionState::WaitForTarget;
  }
  if (IsInRestaurant) {
    SendBoughtItemsEvent();
    return seat_ ? ActionState::Eat : ActionState::Exit;
  }
  const bool isNewLogic = EnableFeatureTable::EnableNewCustomerLogic();
  if (isNewLogic && collectedTypeNum == order.ItemTypeNum()) return ActionState::MoveToRegister;
  if (WantsSeveralAtOnce()) return ActionState::FindTargetShelf;
  const bool wantsMore = order.DrawAnother();
  if (wantsMore && ShowsAllNeeds()) ShowNeedInLine(order.needs.size() - 1);
  if (isNewLogic) currentNeed_ = order.needs.size() - 1;
  const bool isDone = isNewLogic ? !wantsMore : collectedTypeNum == static_cast<int>(order.needs.size());
  return isDone ? ActionState::MoveToRegister : ActionState::FindTargetShelf;
}

void CustomerController::WaitForTarget() {
  SceneObjectApi::DelayCallback(this, kSecondsBetweenSearches, [this] { StateTransition(); });
}

// ---- what he wants

bool CustomerController::GenerateResourceNeeds() {
  const bool isOneByOne = EnableFeatureTable::EnableNewCustomerLogic() && !IsInRestaurant;
  if (!(isOneByOne ? order.DrawFirst() : order.Draw(countItemRange))) {
    BvDebug::LogErrorFormat("Customer", "No Available Types!");
    return false;
  }
  if (ShowsAllNeeds()) ShowAllNeeds();
  if (IsInRestaurant) ShowUIView(false);  // until it is his turn
  return true;
}

void CustomerController::ShowAllNeeds() {
  for (size_t i = 0; i < order.needs.size(); ++i) ShowNeedInLine(i);
}

void CustomerController::ShowNeedInLine(size_t index) {
  if (!customerUIView) return;
  const int line = static_cast<int>(index);
  while (customerUIView->ItemTypeNum() <= line) customerUIView->AddCustomerNeed();
  const CustomerNeed& need = order.needs[index];
  customerUIView->SetUIForResourceNeed(line, need.ResourceId, need.NeedResourcesAmount);
}

bool CustomerController::ShowsAllNeeds() const {
  const CustomerManager* manager = CustomerManager::Instance();
  return IsInRestaurant || WantsSeveralAtOnce() ||
         (manager && manager->EnableShowAllCustomerNeedsUI() &&
          !EnableFeatureTable::EnableNewCustomerLogic());
}

bool CustomerController::WantsSeveralAtOnce() const {
  const CustomerManager* manager = CustomerManager::Instance();
  return EnableFeatureTable::EnableNewCustomerLogic() && !IsInRestaurant && manager &&
         manager->kindsAtOnce > 1;
}

void CustomerController::CheckIfNeedBasket() {
  const CustomerManager* manager = CustomerManager::Instance();
  int num = 0;
  for (const CustomerNeed& need : order.needs) num += need.NeedResourcesAmount;
  const bool isMuch =
      EnableFeatureTable::EnableNewCustomerLogic() || (manager && num > manager->MinItemsToUseBasket());
  hands.Begin(manager && manager->EnableCustomerBasket() && !IsInRestaurant && isMuch);
}

int CustomerController::GetMissingNum(int itemId) const {
  int missing = 0;
  for (const CustomerNeed& need : order.needs) {
    if (need.ResourceId == itemId) missing += need.NeedResourcesAmount;
  }
  return missing;
}

void CustomerController::SendBoughtItemsEvent() const {
  for (const CustomerNeed& need : order.needs) {
    EventCenter::PostEvent(OnItemSellEvent{.TypeId = need.ResourceId, .Num = need.CollectedResourcesAmount});
  }
}

// ---- where he gets it

void CustomerController::FindTargetShelf() {
  const bool isOneByOne = EnableFeatureTable::EnableNewCustomerLogic() && !WantsSeveralAtOnce();
  Shelf* shelf = isOneByOne ? FindShelfOfCurrentNeed() : FindFullestShelf();
  currentProcessor = shelf;
  if (shelf) ++shelf->PredictCustomerNum;
  StateTransition();
}

Shelf* CustomerController::FindShelfOf(const CustomerNeed& need) const {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  Shelf* shelf = stations ? stations->GetActiveShelf(need.ResourceId) : nullptr;
  if (!shelf) BvDebug::LogErrorFormat("Customer", "type not exist: {0}", need.ResourceId);
  return shelf;
}

Shelf* CustomerController::FindShelfOfCurrentNeed() {
  if (currentNeed_ >= order.needs.size()) return nullptr;
  ShowNeed(order.needs[currentNeed_]);
  return FindShelfOf(order.needs[currentNeed_]);
}

// Of those with a free place; of equals the first. Where all are crowded he says what he waits for.
Shelf* CustomerController::FindFullestShelf() {
  Shelf* fullest = nullptr;
  std::optional<size_t> firstMissing;
  for (size_t i = 0; i < order.needs.size(); ++i) {
    const CustomerNeed& need = order.needs[i];
    if (need.IsFulfilled()) continue;
    if (!firstMissing) firstMissing = i;
    Shelf* shelf = FindShelfOf(need);
    if (!shelf || (shelf->CustomerPoints && shelf->CustomerPoints->isFull())) continue;
    if (fullest && shelf->ProducedItemNum() <= fullest->ProducedItemNum()) continue;
    fullest = shelf;
    currentNeed_ = i;
  }
  if (!ShowsAllNeeds() && firstMissing) ShowNeed(order.needs[fullest ? currentNeed_ : *firstMissing]);
  return fullest;
}

void CustomerController::ShowNeed(const CustomerNeed& need) {
  if (customerUIView) customerUIView->SetCurrentUIForResourceNeed(need.ResourceId, need.NeedResourcesAmount);
}

void CustomerController::FindTargetFoodCounter() {
  FoodCounter* calmest = nullptr;
  if (const ProcessorsManager* stations = ProcessorsManager::Instance()) {
    for (const auto& counter : stations->ActiveFoodCounters()) {
      if (!counter || counter->IsForCars()) continue;
      if (counter->IsCustomerFull()) continue;
      if (!calmest || counter->PredictCustomerNum < calmest->PredictCustomerNum) calmest = counter.Get();
    }
  }
  currentProcessor = calmest;
  if (calmest) ++calmest->PredictCustomerNum;
  StateTransition();
}

void CustomerController::CollectItem() {
  if (!currentProcessor) return StateTransition();
  const CustomerPoint* queue = currentProcessor->CustomerPoints.Get();
  hands.SetWalking(true);
  MoveCharacter(queue ? queue->CustomerEntryPoint() : currentProcessor->Owner().Position(), {},
                engine::Callback<>::To<&CustomerController::JoinQueue>(this));
}

void CustomerController::JoinQueue() {
  if (!currentProcessor) return StateTransition();
  Stand();
  const CustomerPointDetails* place = currentProcessor->NextCustomerMovePointDetails();
  if (IsInRestaurant) {
    static_cast<FoodCounter&>(*currentProcessor).AddMovingCustomer(this);
  } else {
    static_cast<Shelf&>(*currentProcessor).AddCustomer(this);
  }
  // Where there is none he waits here, until the others move up.
  if (place) MoveForward(*place, engine::Callback<>::To<&CustomerController::ArriveAtProcessor>(this));
}

void CustomerController::ArriveAtProcessor() {
  if (!currentProcessor) return StateTransition();
  if (IsInRestaurant) {
    static_cast<FoodCounter&>(*currentProcessor).CustomerArrive(this);
  } else {
    static_cast<Shelf&>(*currentProcessor).CustomerArrive(this);
  }
}

void CustomerController::MoveForward(const CustomerPointDetails& place, engine::Callback<> arrived) {
  if (seat_ == &place) return arrived();
  hands.SetWalking(true);
  const auto arrive = [this, seat = place.isSeat ? &place : nullptr, arrived = std::move(arrived)] {
    Stand();
    if (seat) SitDown(seat);
    arrived();
  };
  MoveCharacter(place.Position(), place.EulerAngles(), {this, arrive});
}

void CustomerController::SitDown(const CustomerPointDetails* seat) {
  seat_ = seat;
  if (_animationController) _animationController->SitDown();
}

// Others walk around him.
void CustomerController::Stand() {
  hands.SetWalking(false);
  EnableNavAgent(true);
}

void CustomerController::PickUpItemFromProcessor(engine::Callback<bool> callback) {
  if (currentState != ActionState::CollectItem) return callback(true);
  if (!currentProcessor || currentNeed_ >= order.needs.size()) return callback(false);
  const CustomerNeed& need = order.needs[currentNeed_];
  currentProcessor->ReturnProducedObjectList(need.NeedResourcesAmount,
                                             {this, [this, visit = visit_, itemId = need.ResourceId,
                                                     callback = std::move(callback)](const Items& items) {
                                                if (visit == visit_) return TakeItems(items, callback);
                                                for (engine::SceneObject* item : items)
                                                  ItemStock::ReturnToPool(itemId, *item);
                                              }});
}

void CustomerController::TakeItems(const Items& items, const engine::Callback<bool>& callback) {
  CustomerNeed& need = order.needs[currentNeed_];
  need.Collect(items);
  UpdateUIView(need.ResourceId, need.CollectedResourcesAmount);
  for (int i = 0; auto* item : items) {
    PickItem(*item, need.ResourceId, {}, i++, static_cast<int>(items.size()));
  }
  if (!items.empty()) OnServed();
  const bool isFulfilled = need.IsFulfilled();
  if (isFulfilled) {
    ++collectedTypeNum;
    if (CustomerManager* manager = CustomerManager::Instance())
      manager->ReduceCustomerNumOfType(need.ResourceId);
    StateTransition();
  }
  callback(isFulfilled);
}

void CustomerController::OnServed() {
  lastServed_ = engine::Time::Now();
  if (auto* gestures = Find<CustomerGestures>()) gestures->Reach();
}

void CustomerController::PickItem(engine::SceneObject& item, int itemId, engine::Callback<> callback,
                                  int index, int count) {
  hands.Take(item, itemId, std::move(callback), index, count);
}

// ---- and where he pays

void CustomerController::MoveToRegister() {
  currentProcessor = {};
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  selectedRegister = stations ? stations->ReturnClosestRegisteryToPoint(Owner().Position()) : nullptr;
  if (customerUIView) {
    customerUIView->DisableAllUiObject();
    customerUIView->SetActivateEndObject(true);
  }
  if (!selectedRegister) return WaitForTarget();
  hands.SetWalking(true);
  MoveCharacter(selectedRegister->CustomerEntryPoint(), {},
                engine::Callback<>::To<&CustomerController::JoinQueueAtRegister>(this));
}

void CustomerController::JoinQueueAtRegister() {
  if (!selectedRegister) return;
  Stand();
  selectedRegister->AddCustomer(*this);
}

void CustomerController::OnPaidMoney() {
  lastServed_ = engine::Time::Now();
  if (currentState != (IsInRestaurant ? ActionState::CollectItem : ActionState::MoveToRegister)) return;
  if (seat_) currentProcessor->CustomerPoints->Linger(*seat_);
  StateTransition();
}

bool CustomerController::IsEating() const {
  return seat_ && currentProcessor && currentProcessor->CustomerPoints->IsLingering(*seat_);
}

// In peace, unless somebody else needs his seat: then he takes the rest along.
engine::FrameTask CustomerController::Eat() {
  constexpr int kBites = 5;
  constexpr float kSecondsABite = 3;
  if (customerUIView) customerUIView->DisableAllUiObject();
  for (int i = 0; i < kBites && IsEating(); ++i) {
    if (auto* gestures = Find<CustomerGestures>()) gestures->Reach();
    const double end = engine::Time::Now() + kSecondsABite;
    while (IsEating() && engine::Time::Now() < end) co_await engine::NextFrame();
  }
  if (IsEating()) {
    hands.PutAway();
    currentProcessor->CustomerPoints->StopLingering(*seat_);
  }
  seat_ = nullptr;  // the next guest may sit there before he is out
  StateTransition();
}

void CustomerController::Exit() {
  if (customerUIView) {
    IsInRestaurant ? customerUIView->DisableAllUiObject() : customerUIView->SetActivateEndObject(false);
    customerUIView->SetActivateHappyObject(true);
  }
  if (auto* worn = Find<WornGoods>()) {
    for (const CustomerNeed& need : order.needs) worn->PutOn(need.ResourceId);
  }
  const CustomerManager* manager = CustomerManager::Instance();
  if (!manager) return ReturnCustomerToPool();
  MoveCharacter(manager->ReturnNearestExitPosition(*this), {},
                engine::Callback<>::To<&CustomerController::ReturnCustomerToPool>(this));
}

// ---- the bubble over his head

void CustomerController::ShowUIView(bool isShown) {
  if (customerUIView) customerUIView->Owner().SetActive(isShown);
}

void CustomerController::UpdateUIView(int itemId, int amount) {
  if (customerUIView) customerUIView->UpdateUIForAmount(itemId, amount);
}

}  // namespace game
