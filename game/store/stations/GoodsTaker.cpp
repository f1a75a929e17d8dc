#include "game/store/stations/GoodsTaker.h"

#include <algorithm>
#include <cmath>
#include <optional>

#include "engine/scene/World.h"
#include "framework/EventCenter.h"
#include "game/stage/Nearest.h"
#include "game/store/StoreEvents.h"
#include "game/store/goods/ItemArea.h"
#include "game/store/goods/ResourceHandler.h"
#include "game/store/people/CustomerController.h"
#include "game/store/stations/FoodCounter.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ProducerManager.h"
#include "game/store/stations/Shelf.h"

namespace game {
namespace {

constexpr int kLongestChain = 6;  // of machines that feed each other

int CountBeingBrought(const ResourceProcessor& station, int itemId) {
  int num = 0;
  engine::World::Visit<ResourceHandler>(
      [&](const ResourceHandler& helper) { num += helper.CountFor(station, itemId); });
  return num;
}

bool IsHelperBringing(const ResourceProcessor& station, int itemId) {
  return CountBeingBrought(station, itemId) > 0;
}

// With what helpers bring it is as good as full.
bool HasRoomFor(const ResourceProcessor& station, int itemId) {
  return station.GetAvailableConsumeItemNum(itemId) > CountBeingBrought(station, itemId);
}

ResourceProcessor* TraceGoods(int itemId, const glm::vec3& from, int chain) {
  if (ResourceProcessor* source = FindGoodsSource(itemId, from)) return source;
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  if (!stations || chain == 0) return nullptr;
  for (const auto& maker : stations->GetActiveFoodProcessor(itemId)) {
    if (!maker) continue;
    const auto inputs = maker->GetConsumeTypes();
    const auto lacking =
        std::ranges::find_if(inputs, [&](int input) { return maker->GetConsumedItemNum(input) == 0; });
    if (maker->IsAtWork() || lacking == inputs.end()) return maker.Get();
    if (IsHelperBringing(*maker, *lacking)) continue;  // and he would come late
    if (ResourceProcessor* source = TraceGoods(*lacking, from, chain - 1)) return source;
  }
  return nullptr;
}

// Where it is missing most.
template <class Station, class Count>
Station* FindNeediest(const std::vector<engine::Ref<Station>>& stations, int itemId, const Count& countAt) {
  Station* neediest = nullptr;
  for (const auto& station : stations) {
    if (!station || !HasRoomFor(*station, itemId)) continue;
    if (!neediest || countAt(*station) < countAt(*neediest)) neediest = station.Get();
  }
  return neediest;
}

bool StandsStillWithout(const FoodProcessor& machine, int itemId) {
  return machine.GetConsumedItemNum(itemId) == 0 && !machine.IsFullProduced();
}

// For how long customers have waited where such goods are sold out, several for longer than one; none when
// nobody does.
std::optional<double> SecondsSoldOut(int itemId) {
  if (!AreGoodsSoldOut(itemId)) return {};
  double seconds = 0;
  engine::World::Visit<CustomerController>([&](const CustomerController& customer) {
    if (customer.GetMissingNum(itemId) > 0) seconds = std::hypot(seconds, customer.SecondsWaited());
  });
  return seconds;
}

// The same, or for what machines make of them that stand still.
std::optional<double> SecondsAwaited(int itemId, int chain = kLongestChain) {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  if (!stations || chain == 0) return {};
  std::optional<double> longest = SecondsSoldOut(itemId);
  for (const auto& machine : stations->GetActiveFoodProcessorAsConsumer(itemId)) {
    const bool hasFinishedSome = machine && machine->ProducedItemNum() > 0;  // which customers get sooner
    if (!machine || hasFinishedSome || !StandsStillWithout(*machine, itemId)) continue;
    longest = std::max(longest, SecondsAwaited(machine->ProduceItemId, chain - 1));
  }
  return longest;
}

// The one that stands still while customers wait for what it makes, the longest wait first, or else the one
// that lacks them most.
FoodProcessor* FindMachineFor(int itemId) {
  const auto& machines = ProcessorsManager::Instance()->GetActiveFoodProcessorAsConsumer(itemId);
  FoodProcessor* awaited = nullptr;
  std::optional<double> longest;
  for (const auto& machine : machines) {
    if (!machine || !StandsStillWithout(*machine, itemId) || IsHelperBringing(*machine, itemId)) continue;
    const auto seconds = SecondsAwaited(machine->ProduceItemId);
    if (seconds <= longest) continue;
    awaited = machine.Get();
    longest = seconds;
  }
  return awaited ? awaited : FindNeediest(machines, itemId, [itemId](const FoodProcessor& machine) {
    return machine.GetConsumedItemNum(itemId) + CountBeingBrought(machine, itemId);
  });
}

bool IsBeforeShelf(const FoodProcessor& machine, const Shelf& shelf) {
  const int itemId = shelf.ProduceItemId;
  if (!StandsStillWithout(machine, itemId) || IsHelperBringing(machine, itemId)) return false;
  if (IsHelperBringing(shelf, itemId)) return true;
  if (shelf.PredictProducedNum() >= shelf.PredictCustomerNum) return true;
  return machine.ProducedItemNum() == 0 &&
         SecondsAwaited(machine.ProduceItemId) > std::max(kLongWait, SecondsSoldOut(itemId).value_or(0));
}

}  // namespace

ResourceProcessor* FindGoodsTaker(int itemId) {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  if (!stations) return nullptr;
  FoodProcessor* machine = FindMachineFor(itemId);
  Shelf* shelf = stations->GetActiveShelf(itemId);
  if (shelf && HasRoomFor(*shelf, itemId)) {
    return machine && IsBeforeShelf(*machine, *shelf) ? machine : static_cast<ResourceProcessor*>(shelf);
  }
  FoodCounter* counter =
      FindNeediest(stations->GetActiveFoodCounters(itemId), itemId, [itemId](const FoodCounter& place) {
        const int num = place.GetItemNum(itemId) + CountBeingBrought(place, itemId);
        return std::pair(num, !place.HasRunOutOf(itemId));  // of equals the one where somebody wants it
      });
  return counter ? counter : static_cast<ResourceProcessor*>(machine);
}

engine::SceneObject* FindTakerOutside(int itemId, int most) {
  OnGoodsOfferedEvent offer{.ItemTypeId = itemId};
  framework::EventCenter::PostEvent(offer);
  return offer.MissingNum <= most ? offer.Taker : nullptr;
}

ResourceProcessor* FindNextTaker(int itemId, const glm::vec3& from) {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  if (!stations) return nullptr;
  if (Shelf* shelf = stations->GetActiveShelf(itemId)) return shelf;
  const auto& counters = stations->GetActiveFoodCounters(itemId);
  if (FoodCounter* counter = FindNearest(counters, from, [](const FoodCounter&) { return true; }))
    return counter;
  const auto& machines = stations->GetActiveFoodProcessorAsConsumer(itemId);
  const auto busy =
      std::ranges::find_if(machines, [](const auto& machine) { return machine && machine->IsAtWork(); });
  if (busy != machines.end()) return busy->Get();
  return machines.empty() ? nullptr : machines.front().Get();
}

bool HasGoodsTaker(int itemId) {
  return FindNextTaker(itemId, {}) || FindTakerOutside(itemId);
}

bool AreGoodsSoldOut(int itemId) {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  if (!stations) return false;
  if (IsShelfEmpty(itemId) && stations->GetActiveShelf(itemId)->customerNum > 0) return true;
  return std::ranges::any_of(stations->GetActiveFoodCounters(itemId),
                             [&](const auto& counter) { return counter && counter->HasRunOutOf(itemId); });
}

bool IsShelfEmpty(int itemId) {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  const Shelf* shelf = stations ? stations->GetActiveShelf(itemId) : nullptr;
  return shelf && shelf->PredictProducedNum() == 0;
}

bool AreGoodsAwaited(int itemId) {
  return SecondsAwaited(itemId).has_value();
}

bool AreGoodsBeingBrought(int itemId) {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  if (!stations) return false;
  const Shelf* shelf = stations->GetActiveShelf(itemId);
  return (shelf && IsHelperBringing(*shelf, itemId)) ||
         std::ranges::any_of(stations->GetActiveFoodCounters(itemId), [&](const auto& counter) {
           return counter && IsHelperBringing(*counter, itemId);
         });
}

const ResourceProcessor* FindStationAt(const engine::SceneObject& place) {
  const auto* field = place.Find<ItemArea>();
  return field ? field->Station() : place.Find<ResourceProcessor>();
}

bool HasRoomAt(const engine::SceneObject& place, int itemId) {
  const auto* field = place.Find<ItemArea>();
  if (field && field->ItemId() != itemId) return false;
  const ResourceProcessor* station = FindStationAt(place);
  return station && station->GetAvailableConsumeItemNum(itemId) > 0;
}

ResourceProcessor* FindGoodsSource(int itemId, const glm::vec3& from) {
  return FindNearest(ProducerManager::Instance().GetAvailableList(itemId), from,
                     [](const ResourceProcessor&) { return true; });
}

ResourceProcessor* FindMachineLacking(int itemId, int product) {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  if (!stations) return nullptr;
  for (const auto& machine : stations->GetActiveFoodProcessor(product)) {
    const auto inputs = machine ? machine->GetConsumeTypes() : std::vector<int>();
    const bool needsIt = std::ranges::find(inputs, itemId) != inputs.end();
    if (needsIt && StandsStillWithout(*machine, itemId)) return machine.Get();
  }
  return nullptr;
}

ResourceProcessor* FindWayToGoods(int itemId, const glm::vec3& from) {
  return TraceGoods(itemId, from, kLongestChain);
}

}  // namespace game
