/*
 * Picks the target of a restaurant's server: a machine that lacks something, and only if there is
 * none, the counter that is shortest of an item he can fetch. A derived class can narrow the
 * choice of counters through IsServing.
 */
#include "game/store/people/RestaurantServer.h"

#include "game/store/stations/FoodCounter.h"
#include "game/store/stations/ProcessorsManager.h"

namespace game {
namespace {

const engine::Registered<RestaurantServer> registeredRestaurantServer;

}  // namespace

RestaurantServer::Target RestaurantServer::ChooseTarget() const {
  const Target machine = FindTargetFoodProcessorWithTargetType();
  return machine.processor ? machine : FindTargetFoodCounterWithTargetType();
}

RestaurantServer::Target RestaurantServer::FindTargetFoodCounterWithTargetType() const {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  if (!stations) return {};
  Target neediest;
  std::pair<int, int> least;  // what it has, and how many customers it doesn't have
  for (const auto& counter : stations->ActiveFoodCounters()) {
    const int itemId = counter && IsServing(*counter) ? counter->GetLeastItemTypeWithAvailableProducer() : -1;
    if (itemId == -1) continue;
    // Pairs compare by their first number, then by the second: 2 items with 5 customers gives (2,
    // -5), which comes before (2, -3) but after (1, 0).
    const std::pair has(counter->GetItemNum(itemId), -counter->customerNum);
    if (neediest.processor && has >= least) continue;
    neediest = {counter.Get(), itemId};
    least = has;
  }
  return neediest;
}

}  // namespace game
