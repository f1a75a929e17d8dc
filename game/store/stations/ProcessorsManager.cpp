/*
 * Keeps the working stations of a store and answers searches among them. Tills and food counters
 * join plain lists here, while the other stations go to the registry, which groups shelves and
 * machines by good. The searches by place take the nearest station that passes a filter, and those
 * by amount of work go through FindGreatest with a score and a floor. Null or an empty list is the
 * normal answer when nothing fits, so callers must check for it.
 */
#include "game/store/stations/ProcessorsManager.h"

#include <algorithm>
#include <limits>

#include "framework/EventCenter.h"
#include "game/stage/Nearest.h"
#include "game/stage/StageEvents.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/stations/FoodCounter.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/ResourceProcessorType.h"
#include "game/store/stations/Shelf.h"

namespace game {
namespace {

const engine::Registered<ProcessorsManager> registeredProcessorsManager;

// The one with the highest score, if that is above `least`; of equals the first.
template <class List, class Score>
auto FindGreatest(const List& candidates, int least, const Score& scoreOf) {
  decltype(candidates.front().Get()) greatest = nullptr;
  for (const auto& candidate : candidates) {
    if (!candidate) continue;
    const int score = scoreOf(*candidate);
    if (score <= least) continue;
    greatest = candidate.Get();
    least = score;
  }
  return greatest;
}

const ProcessorsManager::FoodProcessors& FindIn(const ResourceProcessorRegistry::FoodProcessorMap& map,
                                                int itemId) {
  // Callers get a reference, so a good without machines needs a list that outlives the call; this
  // empty one is shared by all such answers.
  static const ProcessorsManager::FoodProcessors none;
  const auto* processors = map.Find(itemId);
  return processors ? *processors : none;
}

}  // namespace

// HandleWorker of ResourceProcessor compares its timer with this number. When the time is up the
// worker is served anyway, so it limits the wait and not the service.
int ProcessorsManager::MaxWaitingTime(ResourceProcessorType type) {
  const bool isAlmostThere =
      type == ResourceProcessorType::NaturalProducer || type == ResourceProcessorType::ItemBox;
  return isAlmostThere ? 1 : 5;
}

void ProcessorsManager::Init() {
  framework::EventCenter::PostEvent<OnMangerBaseInStoreInitEvent>();
}

void ProcessorsManager::OnDestroyed() {
  ManagerBase::OnDestroyed();
  activeCashRegisters.clear();
  availableProcessorRegistry.ClearData();
}

void ProcessorsManager::AddCashRegister(CashRegister& cashRegister) {
  activeCashRegisters.push_back(&cashRegister);
}

void ProcessorsManager::AddFoodCounter(FoodCounter& foodCounter) {
  activeFoodCounters.push_back(&foodCounter);
}

Shelf* ProcessorsManager::GetActiveShelf(int itemId) const {
  const auto* shelf = availableProcessorRegistry.ActiveShelves().Find(itemId);
  return shelf ? shelf->Get() : nullptr;
}

const ProcessorsManager::FoodProcessors& ProcessorsManager::GetActiveFoodProcessor(int itemId) const {
  return FindIn(availableProcessorRegistry.ActiveFoodProcessor(), itemId);
}

const ProcessorsManager::FoodProcessors& ProcessorsManager::GetActiveFoodProcessorAsConsumer(
    int itemId) const {
  return FindIn(availableProcessorRegistry.ActiveFoodProcessorsAsConsumer(), itemId);
}

ProcessorsManager::FoodCounters ProcessorsManager::GetActiveFoodCounters(int itemId) const {
  FoodCounters counters;
  // The list is built anew for each call. A counter that names the good twice in ConsumeTypes
  // still appears once, as the count need only be above 0.
  std::ranges::copy_if(activeFoodCounters, std::back_inserter(counters), [&](const auto& counter) {
    return counter && std::ranges::count(counter->ConsumeTypes(), itemId) > 0;
  });
  return counters;
}

void ProcessorsManager::UpdateFoodProcessorsFilledStatus(FoodProcessorType foodProcessorType, bool filled) {
  // A count and not a flag, because several machines of one kind can be filled together: with two
  // filled, one that runs empty leaves 1, and the kind still counts as filled. Each machine must
  // therefore report a change once, and not repeat its state.
  filledFoodProcessorNum[foodProcessorType] += filled ? 1 : -1;
}

bool ProcessorsManager::IsFoodProcessorFilled(FoodProcessorType foodProcessorType) const {
  const auto found = filledFoodProcessorNum.find(foodProcessorType);
  return found != filledFoodProcessorNum.end() && found->second > 0;
}

FoodCounter* ProcessorsManager::FindCounterWithoutCashier(const glm::vec3& position, bool isForCars) const {
  // The kind must match exactly, so a search for a walk-in counter doesn't end at a drive-thru,
  // nor the other way round.
  return FindNearest(activeFoodCounters, position, [isForCars](const FoodCounter& counter) {
    return counter.IsForCars() == isForCars && !counter.IsCashierSet;
  });
}

FoodCounter* ProcessorsManager::ReturnClosestFoodCounterWithNoCashierSet(const glm::vec3& position) const {
  return FindCounterWithoutCashier(position, false);
}

FoodCounter* ProcessorsManager::ReturnClosestDriveThruWithNoCashierSet(const glm::vec3& position) const {
  return FindCounterWithoutCashier(position, true);
}

CashRegister* ProcessorsManager::ReturnClosestRegisteryWithNoCashierSet(const glm::vec3& position) const {
  return FindNearest(activeCashRegisters, position,
                     [](const CashRegister& cashRegister) { return !cashRegister.IsCashierSet; });
}

// Rather a few steps more than a long queue, or all would stand at one till beside an idle cashier.
CashRegister* ProcessorsManager::ReturnClosestRegisteryToPoint(const glm::vec3& position) const {
  constexpr float kStepsForOne = 3;
  constexpr float kStepsForNobody = 1000;  // to serve him there
  CashRegister* best = nullptr;
  float least = std::numeric_limits<float>::max();
  for (const auto& till : activeCashRegisters) {
    if (!till) continue;
    // The cost is in steps: a served till 2 away with four waiting costs 2 + 12 = 14, so a served
    // one 10 away with no queue wins. A till where nobody serves costs 1000 more, and so wins only
    // if the served ones cost more than that, or there are none.
    const float steps = glm::distance(till->Owner().Position(), position) +
                        kStepsForOne * static_cast<float>(till->CountQueue()) +
                        (till->IsServed() ? 0 : kStepsForNobody);
    if (steps >= least) continue;
    best = till.Get();
    least = steps;
  }
  return best;
}

CashRegister* ProcessorsManager::GetRegisterWithMostMoney() const {
  // The floor of 0 passes over tills with an empty table, so null means that there is no money to
  // fetch.
  return FindGreatest(activeCashRegisters, 0,
                      [](const CashRegister& cashRegister) { return cashRegister.OnTableMoney(); });
}

CashRegister* ProcessorsManager::GetRegisterWithMostCustomer() const {
  // The floor of -1 lets a till with no customers win too, so a store with idle tills still gets
  // one.
  return FindGreatest(activeCashRegisters, -1,
                      [](const CashRegister& cashRegister) { return cashRegister.customerNum; });
}

Shelf* ProcessorsManager::GetShelfWithLeastItem() const {
  std::vector<engine::Ref<Shelf>> shelves;
  for (const auto& [itemId, shelf] : availableProcessorRegistry.ActiveShelves()) shelves.push_back(shelf);
  // The score is the room left, not the number of goods: a shelf with 3 of 12 has room for 9 and
  // comes before an empty one for 6. Full shelves score 0 and are passed over.
  return FindGreatest(shelves, 0, [](const Shelf& shelf) { return shelf.GetAvailableConsumeItemNum(); });
}

FoodProcessor* ProcessorsManager::GetFoodProcessorWithLeastItem() const {
  FoodProcessors all;
  for (const auto& [itemId, processors] : availableProcessorRegistry.ActiveFoodProcessor()) {
    all.insert(all.end(), processors.begin(), processors.end());
  }
  return FindGreatest(all, 0, [](const FoodProcessor& processor) {
    // With a stackValue of 10 and 4 goods made, the score is 6. A machine at or above its
    // stackValue isn't chosen.
    return processor.stackValue - processor.ProducedItemNum();
  });
}

}  // namespace game
