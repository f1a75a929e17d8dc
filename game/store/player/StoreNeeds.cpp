#include "game/store/player/StoreNeeds.h"

#include <algorithm>

#include "game/store/checkout/CashRegister.h"
#include "game/store/stations/FoodCounter.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ResourceProcessor.h"
#include "game/store/stations/Shelf.h"

namespace game {

std::vector<Need> ListWhatSells(const ProcessorsManager& stations) {
  std::vector<Need> needs;
  for (const auto& [itemId, shelf] : stations.AvailableProcessorRegistry().ActiveShelves()) {
    if (!shelf || shelf->IsFullConsumed()) continue;
    needs.push_back({itemId, shelf->AutoplayPriority(), AreGoodsSoldOut(itemId)});
  }
  for (const auto& counter : stations.ActiveFoodCounters()) {
    if (!counter) continue;
    for (const int itemId : counter->ConsumeTypes()) {
      needs.push_back({itemId, counter->GetAvailableConsumeItemNum(itemId), AreGoodsSoldOut(itemId)});
    }
  }
  return needs;
}

const ResourceProcessor* FindForMostUrgent(const std::vector<Need>& needs, bool isAwaited,
                                           ResourceProcessor* (*find)(int, const glm::vec3&),
                                           const glm::vec3& from) {
  const ResourceProcessor* source = nullptr;
  int most = 0;
  for (const Need& need : needs) {
    if (need.isAwaited != isAwaited || need.urgency <= most) continue;
    const ResourceProcessor* found = find(need.itemId, from);
    if (!found) continue;
    source = found;
    most = need.urgency;
  }
  return source;
}

engine::SceneObject* FindUnattended(const ProcessorsManager& stations) {
  const CashRegister* crowded = nullptr;
  for (const auto& place : stations.ActiveCashRegisters()) {
    if (!place || place->CashierInRange) continue;
    if (place->customerNum > (crowded ? crowded->customerNum : 0)) crowded = place.Get();
  }
  if (crowded) return &crowded->Owner();
  const auto& counters = stations.ActiveFoodCounters();
  const auto counter = std::ranges::find_if(counters, [](const auto& place) {
    return place && !place->IsCashierIn && place->isFirstCustomerSatisfiable();
  });
  return counter == counters.end() ? nullptr : &(*counter)->Owner();
}

}  // namespace game
