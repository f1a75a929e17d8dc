/*
 * Drives a worker through a loop of states. DoAction starts the step for the current state, and
 * when the step ends, GetNextState picks the one that follows from what he found, holds and still
 * lacks. Two stations matter: targetProcessor is the one he has claimed to supply,
 * currentProcessor the one he is dealing with, first a producer and later the target. Derived
 * classes decide through ChooseTarget whom he serves. SetTarget keeps the claim in step with the
 * target, and Leave ends his stay at a station.
 */
#include "game/store/people/RoutineWorker.h"

#include <algorithm>

#include "game/growth/InStore.h"
#include "game/growth/MapUpgradeConfigTable.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/stations/ConsumerManager.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ProducerManager.h"
#include "game/store/stations/Shelf.h"

namespace game {
namespace {

constexpr float kSecondsBetweenSearches = 0.5f;
constexpr float kPatience = 5;  // for goods, where others are before him

}  // namespace

engine::FieldList<RoutineWorker> RoutineWorker::Fields() {
  return ResourceHandler::Fields() +
         engine::Fields<&RoutineWorker::targetProduceTypes, &RoutineWorker::isLiveEvent>();
}

void RoutineWorker::Init(const glm::vec3& startPosition) {
  const std::vector<int>* types = isLiveEvent ? nullptr : GetCatalogueTypes();
  // The catalogue's list replaces the one from the content altogether.
  if (types) targetProduceTypes = *types;
  SetWorkerToUpgradeConfigTable();
  ResourceHandler::Init(startPosition);
}

// Without a row he stays as the content has made him.
void RoutineWorker::SetWorkerToUpgradeConfigTable() {
  InStore<ResourceHandler>::Set(Key, this);
  const auto row = MapUpgradeConfigTable::Instance().TryGetData(Key);
  if (!row) return;
  _inHandItemsController->SetInHandCapacity(row->GetStackValue(Key));
  SetUpgradeSpeed(row->GetSpeedValue(Key));
}

bool RoutineWorker::IsFillingFoodProcessor() const {
  // While he fetches, the current station is the producer; the two become the same once he sets
  // out to deliver.
  return currentProcessor && currentProcessor == targetProcessor;
}

void RoutineWorker::HandleProcessor(ResourceProcessor& station) {
  HandOver(station, requestResourceNum, targetConsumeType, EndOfStep());
}

// ---- steps

void RoutineWorker::DoAction() {
  switch (currentState) {
    case ActionState::WaitForWork: return WaitForWork();
    case ActionState::FindTargetResourceProcessor: return FindTargetResourceProcessor();
    case ActionState::FindTargetResourceProducer: return FindTargetResourceProducer();
    case ActionState::CheckGetResourceNum: return CheckGetResourceNum();
    case ActionState::WalkToTargetResourceProcessor:
      currentProcessor = targetProcessor;
      return WalkToCurrentProcessor();
    case ActionState::WalkToTargetProducer: return WalkToCurrentProcessor();
    case ActionState::GetTargetResource:
      // If he hasn't been served after five seconds, this moves him on, and
      // GetNextStateAfterGetTargetResource decides with whatever he holds by then.
      After(kPatience, [this] { StateTransition(); });
      return QueueAtCurrentProcessor();
    case ActionState::HandleTargetResourceProcessor:
    case ActionState::ThrowItems: return QueueAtCurrentProcessor();
    case ActionState::FindConsumerWithItemsOnHand: return FindConsumerWithItemsOnHand();
    case ActionState::FindTrashBin: atStartPos = false; return MoveToTrashBin(EndOfStep());
    default: return ResourceHandler::DoAction();
  }
}

void RoutineWorker::WaitForWork() {
  // The search is repeated every half second rather than in every frame.
  After(kSecondsBetweenSearches, [this] { StateTransition(); });
}

void RoutineWorker::FindTargetResourceProcessor() {
  SetTarget({});  // his own claim doesn't keep him away
  SetTarget(ChooseTarget());
  StateTransition();
}

void RoutineWorker::FindTargetResourceProducer() {
  const auto& producers = ProducerManager::Instance().GetAvailableList(targetConsumeType);
  // An empty reference means that nobody has the goods; GetNextState then sends him on with what
  // he holds.
  currentProcessor = producers.empty() ? engine::Ref<ResourceProcessor>() : producers.front();
  StateTransition();
}

void RoutineWorker::WalkToCurrentProcessor() {
  atStartPos = false;
  MoveCharcterToCurrentProcessor(targetConsumeType, EndOfStep());
}

// Others may have supplied the target while he walked, so the need is counted anew here. With room
// for 6 there, 2 in hand and CountToTake at 3, he lacks 4 and asks for 3. With room for 1 he lacks
// -1, which becomes 0, and he asks for nothing. CountToTake must not be negative, as the upper
// bound of a clamp can't lie below the lower.
void RoutineWorker::CheckGetResourceNum() {
  itemNumBefore_ = GetTargetItemNumOnHand();
  requestResourceNum = std::clamp(GetMissingNum(), 0, CountToTake());
  StateTransition();
}

void RoutineWorker::QueueAtCurrentProcessor() {
  if (!currentProcessor) return StateTransition();
  // On a second round he hasn't left the station, so it is told to start again instead of adding
  // him once more.
  isSameProcessor ? currentProcessor->StartHandleWorker() : currentProcessor->AddWorker(this);
}

void RoutineWorker::FindConsumerWithItemsOnHand() {
  // Kept aside because clearing the target resets the item to -1.
  const int itemId = targetConsumeType;
  SetTarget({});
  for (const auto& consumer : ConsumerManager::Instance().GetAvailableList(itemId)) {
    const int product = consumer->ProduceItemId;  // none where several goods are sold
    // A consumer that makes something is only supplied if its product is among the goods he sees
    // to. The first that fits is taken; if none does, the target stays empty and he looks for a
    // bin.
    if (product != -1 && std::ranges::find(targetProduceTypes, product) == targetProduceTypes.end()) continue;
    SetTarget({consumer.Get(), itemId});
    break;
  }
  StateTransition();
}

// ---- what follows

RoutineWorker::ActionState RoutineWorker::GetNextState() {
  switch (currentState) {
    case ActionState::MoveToStartPosition: return GetNextStateAfterMovingToStartPosition();
    case ActionState::WaitForWork: return ActionState::FindTargetResourceProcessor;
    case ActionState::FindTargetResourceProcessor:
      if (targetProcessor) return ActionState::FindTargetResourceProducer;
      return GetNextStateWithoutTarget();
    case ActionState::FindTargetResourceProducer:
      return currentProcessor ? ActionState::WalkToTargetProducer : GetNextStateWithItemsOnHand();
    case ActionState::WalkToTargetProducer: return ActionState::CheckGetResourceNum;
    case ActionState::CheckGetResourceNum:
      if (requestResourceNum > 0) return ActionState::GetTargetResource;
      Leave();  // he may have stayed for more, which others have brought meanwhile
      return GetNextStateWithItemsOnHand();
    case ActionState::GetTargetResource: return GetNextStateAfterGetTargetResource();
    case ActionState::WalkToTargetResourceProcessor: return ActionState::HandleTargetResourceProcessor;
    case ActionState::HandleTargetResourceProcessor: return GetNextStateAfterHandleTargetResourceProcessor();
    case ActionState::FindConsumerWithItemsOnHand:
      return targetProcessor ? ActionState::WalkToTargetResourceProcessor : ActionState::FindTrashBin;
    case ActionState::FindTrashBin: return ActionState::ThrowItems;
    case ActionState::ThrowItems: Leave(); return ActionState::WaitForWork;
    case ActionState::Stand: break;
  }
  return currentState;
}

RoutineWorker::ActionState RoutineWorker::GetNextStateAfterMovingToStartPosition() {
  atStartPos = true;
  return ActionState::WaitForWork;
}

RoutineWorker::ActionState RoutineWorker::GetNextStateWithItemsOnHand() const {
  // His claim on the target outlasts the return to waiting; the next search drops it.
  return GetTargetItemNumOnHand() > 0 ? ActionState::WalkToTargetResourceProcessor : ActionState::WaitForWork;
}

RoutineWorker::ActionState RoutineWorker::GetNextStateAfterGetTargetResource() {
  const bool isMoreThere = ProducerManager::Instance().GetAvailableCount(targetConsumeType) > 0;
  const bool wantsMore = GetMissingNum() > 0 && _inHandItemsController->GetFreeSlotNum() > 0;
  // Who has waited in vain brings what he has.
  const bool hadLuck = GetTargetItemNumOnHand() > itemNumBefore_ || itemNumBefore_ == 0;
  // If he held 2 before and still holds 2, he stops waiting and delivers them. If he held none and
  // still has none, there is nothing to deliver, so he keeps trying.
  if (isMoreThere && wantsMore && hadLuck) {
    if (MetStayCondition()) {
      isSameProcessor = true;
      // The need is counted again before the second round, since it may have changed.
      return ActionState::CheckGetResourceNum;
    }
    // He has to leave this producer first, because the search puts another one in its place.
    Leave();
    return ActionState::FindTargetResourceProducer;
  }
  Leave();
  return GetNextStateWithItemsOnHand();
}

RoutineWorker::ActionState RoutineWorker::GetNextStateAfterHandleTargetResourceProcessor() {
  const bool hasSomeLeft = GetTargetItemNumOnHand() > 0;
  if (hasSomeLeft && MetStayCondition()) {
    isSameProcessor = true;
    return ActionState::HandleTargetResourceProcessor;
  }
  Leave();
  return hasSomeLeft ? GetNextStateWithLeftovers() : ActionState::WaitForWork;
}

bool RoutineWorker::MetStayCondition() const {
  // Since isSameProcessor is set when he stays and cleared when he leaves, he gets one extra round
  // per visit at most.
  return !isSameProcessor && currentProcessor && currentProcessor->IsWorthStaying();
}

void RoutineWorker::Leave() {
  RemoveWorkerFromCurrentProcessor();
  isSameProcessor = false;
}

// ---- the target

RoutineWorker::Target RoutineWorker::FindTargetShelf() const {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  Target emptiest;
  for (const int itemId : targetProduceTypes) {
    Shelf* shelf = stations ? stations->GetActiveShelf(itemId) : nullptr;
    if (!shelf || shelf->IsFullConsumed() || shelf->IsSeenTo(itemId) || !shelf->Owner().IsActive()) continue;
    // A shelf whose goods nobody has ready is passed over, or he would claim it and have nothing
    // to bring.
    if (ProducerManager::Instance().GetAvailableCount(itemId) == 0) continue;
    // Of equals the earlier stays, which keeps to the order of importance in targetProduceTypes.
    if (emptiest.processor && shelf->ProducedItemNum() >= emptiest.processor->ProducedItemNum()) continue;
    emptiest = {shelf, itemId};
  }
  return emptiest;
}

void RoutineWorker::SetTarget(const Target& target) {
  // The old claim must go before the fields change, because it is given up for the old station and
  // the old item.
  if (targetProcessor) targetProcessor->SetIsWorkerHandling(false, targetConsumeType);
  targetProcessor = target.processor;
  targetConsumeType = target.itemId;
  if (targetProcessor) targetProcessor->SetIsWorkerHandling(true, targetConsumeType);
}

int RoutineWorker::GetTargetItemNumOnHand() const {
  return _inHandItemsController->GetItemNumById(targetConsumeType);
}

int RoutineWorker::GetMissingNum() const {
  const int room = targetProcessor ? targetProcessor->GetAvailableConsumeItemNum(targetConsumeType) : 0;
  // This falls below zero when he holds more than the target takes, and without a target it is
  // minus what he holds.
  return room - GetTargetItemNumOnHand();
}

}  // namespace game
