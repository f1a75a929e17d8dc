#include "game/store/stations/GoodsTaker.h"

#include <algorithm>

#include "game/stage/Nearest.h"
#include "game/store/goods/ItemArea.h"
#include "game/store/stations/FoodCounter.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ProducerManager.h"
#include "game/store/stations/Shelf.h"

namespace game {
namespace {

constexpr int kLongestChain = 6;  // of machines that feed each other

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
    if (ResourceProcessor* source = TraceGoods(*lacking, from, chain - 1)) return source;
  }
  return nullptr;
}

// Where it is missing most.
template <class Station>
Station* FindNeediest(const std::vector<engine::Ref<Station>>& stations, int itemId,
                      int (Station::*countOf)(int) const) {
  Station* neediest = nullptr;
  for (const auto& station : stations) {
    if (!station || station->IsItemFullConsumed(itemId)) continue;
    if (!neediest || (*station.*countOf)(itemId) < (neediest->*countOf)(itemId)) neediest = station.Get();
  }
  return neediest;
}

bool StandsStillWithout(const FoodProcessor& machine, int itemId) {
  return machine.GetConsumedItemNum(itemId) == 0 && !machine.IsFullProduced();
}

}  // namespace

ResourceProcessor* FindGoodsTaker(int itemId) {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  if (!stations) return nullptr;
  FoodProcessor* machine = FindNeediest(stations->GetActiveFoodProcessorAsConsumer(itemId), itemId,
                                        &FoodProcessor::GetConsumedItemNum);
  Shelf* shelf = stations->GetActiveShelf(itemId);
  if (shelf && shelf->GetAvailableConsumeItemNum() > 0) {
    const bool hasEnough = shelf->PredictProducedNum() >= shelf->PredictCustomerNum;
    if (!hasEnough || !machine || !StandsStillWithout(*machine, itemId)) return shelf;
    return machine;
  }
  if (auto* counter =
          FindNeediest(stations->GetActiveFoodCounters(itemId), itemId, &FoodCounter::GetItemNum)) {
    return counter;
  }
  return machine;
}

bool HasGoodsTaker(int itemId) {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  return stations && (stations->GetActiveShelf(itemId) || !stations->GetActiveFoodCounters(itemId).empty() ||
                      !stations->GetActiveFoodProcessorAsConsumer(itemId).empty());
}

bool AreGoodsSoldOut(int itemId) {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  if (!stations) return false;
  const Shelf* shelf = stations->GetActiveShelf(itemId);
  if (shelf && shelf->customerNum > 0 && shelf->PredictProducedNum() == 0) return true;
  return std::ranges::any_of(stations->GetActiveFoodCounters(itemId), [&](const auto& counter) {
    return counter && counter->customerNum > 0 && counter->GetItemNum(itemId) == 0;
  });
}

bool AreGoodsAwaited(int itemId) {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  if (!stations) return false;
  return AreGoodsSoldOut(itemId) ||
         std::ranges::any_of(stations->GetActiveFoodProcessorAsConsumer(itemId), [&](const auto& machine) {
           return machine && StandsStillWithout(*machine, itemId) && AreGoodsSoldOut(machine->ProduceItemId);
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

ResourceProcessor* FindWayToGoods(int itemId, const glm::vec3& from) {
  return TraceGoods(itemId, from, kLongestChain);
}

}  // namespace game
