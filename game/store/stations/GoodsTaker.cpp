#include "game/store/stations/GoodsTaker.h"

#include <algorithm>

#include "game/stage/Nearest.h"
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

// Where guests miss it most.
FoodCounter* FindCounterFor(const ProcessorsManager& stations, int itemId) {
  FoodCounter* neediest = nullptr;
  for (const auto& counter : stations.GetActiveFoodCounters(itemId)) {
    if (counter->IsItemFullConsumed(itemId)) continue;
    if (!neediest || counter->GetItemNum(itemId) < neediest->GetItemNum(itemId)) neediest = counter.Get();
  }
  return neediest;
}

}  // namespace

ResourceProcessor* FindGoodsTaker(int itemId) {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  if (!stations) return nullptr;
  Shelf* shelf = stations->GetActiveShelf(itemId);
  if (shelf && shelf->GetAvailableConsumeItemNum() > 0) return shelf;
  if (FoodCounter* counter = FindCounterFor(*stations, itemId)) return counter;
  for (const auto& machine : stations->GetActiveFoodProcessorAsConsumer(itemId)) {
    if (machine && machine->GetAvailableConsumeItemNum(itemId) > 0) return machine.Get();
  }
  return nullptr;
}

ResourceProcessor* FindGoodsSource(int itemId, const glm::vec3& from) {
  return FindNearest(ProducerManager::Instance().GetAvailableList(itemId), from,
                     [](const ResourceProcessor&) { return true; });
}

ResourceProcessor* FindWayToGoods(int itemId, const glm::vec3& from) {
  return TraceGoods(itemId, from, kLongestChain);
}

}  // namespace game
