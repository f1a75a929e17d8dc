/*
 * Chooses the station to supply, the place to fetch from and the pad to buy, and keeps each in a
 * public field for others to act on. FindResourceConsumer has to run before FindResourceProducer,
 * which reads from targetConsumer what is lacking and may replace it with a machine that must be
 * fed first. Goods for a waiting car go before those of the consumer, but only if they lie ready.
 * A shelf or counter is preferred to a machine as consumer, both for new goods and for those
 * already in hand.
 */
#include "game/automation/AutoPlayTargets.h"

#include <algorithm>

#include "engine/base/Random.h"
#include "game/progression/UnlockPlot.h"
#include "game/save/Collections.h"
#include "game/store/deliveries/CarDeliveryManager.h"
#include "game/store/deliveries/CarDeliveryNeeds.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/people/CustomerManager.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/FoodCounter.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ProducerManager.h"
#include "game/store/stations/Shelf.h"

namespace game {
namespace {

constexpr int kLongestChain = 6;  // of machines that feed each other
constexpr int kComboSet = 44;     // made of other goods on sale, and never asked for by itself

const ProcessorsManager& Stations() {
  return *ProcessorsManager::Instance();
}

const std::vector<int>& GoodsOnSale() {
  return ProducerManager::Instance().AvailableResourceTypes();
}

const ResourceProcessorManager::Processors& Holding(int itemId) {
  return ProducerManager::Instance().GetAvailableList(itemId);
}

FoodCounter* GetActiveFoodCounter() {
  // One by chance, whatever it lacks. Null when there are none, and then FindResourceConsumer
  // turns to the machines.
  const auto& counters = Stations().ActiveFoodCounters();
  if (counters.empty()) return nullptr;
  return counters[engine::Random::Shared().Range(0, static_cast<int>(counters.size()))].Get();
}

template <class Station>
Station* FirstWithRoom(const std::vector<engine::Ref<Station>>& stations, int itemId) {
  const auto found = std::ranges::find_if(stations, [itemId](const auto& station) {
    return station && station->GetAvailableConsumeItemNum(itemId) >= 1;
  });
  return found == stations.end() ? nullptr : found->Get();
}

// What it has least of comes first.
std::vector<int> GoodsNeededBy(const FoodCounter& counter) {
  auto needed = counter.ConsumeTypes();
  std::erase_if(needed, [&](int itemId) { return counter.IsItemFullConsumed(itemId); });
  // Stable, so equal numbers keep their order: with 4, 1 and 1 in stock the second comes first,
  // then the third, then the first.
  std::ranges::stable_sort(needed, {}, [&](int itemId) { return counter.GetItemNum(itemId); });
  return needed;
}

// Null is allowed, as every cast then fails and the list stays empty. A shelf names its one item
// even when it is full, and a machine only what it has none of at all, while a counter names
// whatever isn't full yet.
std::vector<int> GoodsNeededBy(const ResourceProcessor* consumer) {
  if (const auto* shelf = dynamic_cast<const Shelf*>(consumer)) return {shelf->ProduceItemId};
  if (const auto* counter = dynamic_cast<const FoodCounter*>(consumer)) return GoodsNeededBy(*counter);
  const auto* machine = dynamic_cast<const FoodProcessor*>(consumer);
  if (!machine) return {};
  auto needed = machine->GetConsumeTypes();
  std::erase_if(needed, [machine](int itemId) { return machine->GetConsumedItemNum(itemId) > 0; });
  return needed;
}

std::vector<int> GetCarDeliveryNeeds() {
  const CarDeliveryManager* cars = CarDeliveryManager::Instance();
  const CarDeliveryNeeds* order = cars ? cars->CurrentCarDeliveryNeeds() : nullptr;
  std::vector<int> needs;
  if (!order) return needs;
  for (const CustomerNeed& need : order->deliveryNeeds) {
    if (!need.IsFulfilled()) needs.push_back(need.ResourceId);
  }
  return needs;
}

// From a field, an animal or a truck: from whatever needs nothing itself.
ResourceProcessor* FindSource(int itemId) {
  for (const auto& station : Holding(itemId)) {
    ResourceProcessor* holder = station.Get();
    if (!dynamic_cast<FoodProcessor*>(holder)) return holder;
  }
  return nullptr;
}

// One step up the chain that ends in a machine: where to get something that it needs, or else the machine
// that has to be fed first.
struct Supply {
  // Null as long as the search has to go on from current. Once it is set, current is the machine
  // that the goods are for.
  ResourceProcessor* producer;
  FoodProcessor* current;
};
// Say a machine needs flour, which only a mill makes, and the mill needs wheat from a field. The
// first call returns no producer and the mill, unless that is full of flour. The second call, for
// the mill, returns the field and the mill, so wheat is carried to the mill first.
Supply TraceFoodProcessor(FoodProcessor& origin) {
  for (const int itemId : origin.GetConsumeTypes()) {
    if (origin.IsItemFullConsumed(itemId)) continue;
    if (ResourceProcessor* source = FindSource(itemId)) return {source, &origin};
    const auto& makers = Stations().GetActiveFoodProcessor(itemId);
    if (makers.empty() || !makers.front()) continue;
    FoodProcessor* maker = makers.front().Get();
    // Goods are fetched from a maker only when it is full. Until then it is the one to be fed.
    return maker->IsFullProduced() ? Supply{maker, &origin} : Supply{nullptr, maker};
  }
  // Everything is full, or nothing that is missing can be had. The caller gets the same machine
  // back, and its limit on rounds ends the search.
  return {nullptr, &origin};
}

}  // namespace

const InHandItemsController& AutoPlayTargets::Hands() {
  return *MainPlayerController::Instance()->InHandItems();
}

bool AutoPlayTargets::IsRestaurant() {
  const CustomerManager* customers = CustomerManager::Instance();
  return customers && customers->isInRestaurant;
}

// ---- where goods are needed

void AutoPlayTargets::FindResourceConsumer() {
  if (IsRestaurant()) {
    targetConsumer = GetActiveFoodCounter();
  } else {
    targetConsumer = GetHighestPriorityShelf();
  }
  if (!targetConsumer) targetConsumer = GetActiveFoodProcessorAsConsumer();
}

Shelf* AutoPlayTargets::GetHighestPriorityShelf() {
  const std::vector<int>& goods = GoodsOnSale();
  Shelf* best = nullptr;
  for (const int itemId : goods) {
    // With three goods or more the item chosen last is passed over until another shelf has been
    // chosen. With one or two it may come again at once.
    if (goods.size() >= 3 && itemId == currentResourceType) continue;  // the others have their turn, too
    Shelf* shelf = Stations().GetActiveShelf(itemId);
    if (!shelf || shelf->IsFullConsumed() || shelf->IsWorkerHandling(-1) || !shelf->Owner().IsActive())
      continue;
    // An empty shelf is no use as a target if its item neither lies anywhere nor has a machine
    // that makes it.
    if (Holding(itemId).empty() && Stations().GetActiveFoodProcessor(itemId).empty()) continue;
    // A priority of 0 or less is never chosen, and of equal ones the first in the list stays.
    if (shelf->AutoplayPriority() > (best ? best->AutoplayPriority() : 0)) best = shelf;
  }
  if (best) currentResourceType = best->ProduceItemId;
  return best;
}

FoodProcessor* AutoPlayTargets::GetActiveFoodProcessorAsConsumer() {
  // A copy, because the set is added to it. It goes last, so machines for the single goods are
  // looked at first.
  std::vector<int> goods = GoodsOnSale();
  if (IsRestaurant()) goods.push_back(kComboSet);
  for (const int itemId : goods) {
    for (const auto& machine : Stations().GetActiveFoodProcessor(itemId)) {
      if (machine && !machine->IsFullConsumed() && !machine->GetConsumeTypes().empty()) return machine.Get();
    }
  }
  return nullptr;
}

ResourceProcessor* AutoPlayTargets::FindConsumerForResourceType(int itemId) {
  if (IsRestaurant()) {
    if (FoodCounter* counter = FirstWithRoom(Stations().ActiveFoodCounters(), itemId)) return counter;
  } else {
    Shelf* shelf = Stations().GetActiveShelf(itemId);
    if (shelf && shelf->GetAvailableConsumeItemNum() >= 1) return shelf;
  }
  return FirstWithRoom(Stations().GetActiveFoodProcessorAsConsumer(itemId), itemId);
}

bool AutoPlayTargets::FindConsumerForCarriedGoods() {
  // Only the two ends of what he carries are tried, the last item first. If neither finds a taker,
  // targetConsumer is left null and the earlier choice is gone.
  for (const int itemId : {Hands().GetLastItemType(), Hands().GetFirstItemType()}) {
    targetConsumer = FindConsumerForResourceType(itemId);
    if (targetConsumer) return true;
  }
  return false;
}

bool AutoPlayTargets::TakesMoreOfCarriedGoods() const {
  const ResourceProcessor* consumer = targetConsumer.Get();
  return consumer && Hands().InHandItemNum() > 0 &&
         (consumer->GetAvailableConsumeItemNum(Hands().GetLastItemType()) > 0 ||
          consumer->GetAvailableConsumeItemNum(Hands().GetFirstItemType()) > 0);
}

// ---- where they come from

void AutoPlayTargets::FindResourceProducer() {
  std::vector<int> needed = GetCarDeliveryNeeds();
  // For a car no machine is set to work: what doesn't lie ready is struck off before the search.
  std::erase_if(needed, [](int itemId) { return Holding(itemId).empty(); });
  std::ranges::copy(GoodsNeededBy(targetConsumer.Get()), std::back_inserter(needed));
  for (const int itemId : needed) {
    // If every item fails, this leaves targetProducer null. If nothing was needed in the first
    // place, it keeps its old value.
    targetProducer = FindProducerByResourceType(itemId);
    if (targetProducer) return;
  }
}

ResourceProcessor* AutoPlayTargets::FindProducerByResourceType(int itemId) {
  if (const auto& holders = Holding(itemId); !holders.empty()) return holders.front().Get();
  for (const auto& maker : Stations().GetActiveFoodProcessor(itemId)) {
    Supply supply{nullptr, maker.Get()};
    // The limit also ends the search where machines feed each other in a circle.
    for (int i = 0; i < kLongestChain && !supply.producer && supply.current; ++i) {
      supply = TraceFoodProcessor(*supply.current);
    }
    if (!supply.producer) continue;
    // The goods from this producer are for the machine where the search ended, so it takes the
    // place of the shelf, counter or machine that asked.
    targetConsumer = supply.current;
    return supply.producer;
  }
  return nullptr;
}

bool AutoPlayTargets::CanServeCarDelivery() {
  return std::ranges::any_of(GetCarDeliveryNeeds(), [](int itemId) { return !Holding(itemId).empty(); });
}

bool AutoPlayTargets::HasCarDeliveryNeeds() {
  return Contains(GetCarDeliveryNeeds(), Hands().GetLastItemType());
}

// ---- what to buy

bool AutoPlayTargets::HasUnlockableNode() {
  // Cleared first, so that after a false no earlier pad is left to walk to.
  targetNode = {};
  for (UnlockPlot* plot : UnlockPlot::UnlockPlots()) {
    if (plot->buyingStarted || !plot->CanBeBought()) continue;
    targetNode = plot;
    return true;
  }
  return false;
}

}  // namespace game
