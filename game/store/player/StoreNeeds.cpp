#include "game/store/player/StoreNeeds.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <limits>

#include "engine/scene/World.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/checkout/MoneyPack.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/people/CustomerController.h"
#include "game/store/stations/FoodCounter.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ResourceProcessor.h"
#include "game/store/stations/Shelf.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

std::vector<const CustomerController*> ListLongWaits() {
  std::vector<const CustomerController*> customers;
  engine::World::Visit<CustomerController>([&](const CustomerController& customer) {
    if (customer.SecondsWaited() > kLongWait) customers.push_back(&customer);
  });
  return customers;
}

struct Wait {
  int itemId;
  double seconds;  // of all who want some of it; whoever has waited for twice as long counts for four
};

// The longest first.
std::vector<Wait> ListMissedGoods() {
  std::vector<Wait> waits;
  for (const CustomerController* customer : ListLongWaits()) {
    for (const CustomerNeed& need : customer->CustomerNeedList()) {
      if (need.IsFulfilled() || !AreGoodsSoldOut(need.ResourceId)) continue;
      const auto known = std::ranges::find(waits, need.ResourceId, &Wait::itemId);
      Wait& wait = known == waits.end() ? waits.emplace_back(Wait{need.ResourceId, 0}) : *known;
      wait.seconds = std::hypot(wait.seconds, customer->SecondsWaited());
    }
  }
  std::ranges::stable_sort(waits, std::greater(), &Wait::seconds);
  return waits;
}

// The one that is most worth the way. With a few coins it can wait.
engine::SceneObject* FindBestTable(const glm::vec3& from, float reach) {
  constexpr int kWorthIt = 10;  // as a part of what he has
  constexpr float kOnePlace = 8;
  const int least = Wallet::OfStore().Amount() / kWorthIt;
  const MoneyPack* best = nullptr;
  float most = 0;
  engine::World::Visit<MoneyPack>([&](const MoneyPack& table) {
    const float distance = glm::distance(from, table.Owner().Position());
    const float worth = static_cast<float>(table.OnTableMoney()) / (distance + kOnePlace);
    if (distance >= reach || table.OnTableMoney() <= least || worth <= most) return;
    best = &table;
    most = worth;
  });
  return best && !best->moneyStacks.empty() ? &best->moneyStacks.front()->Owner() : nullptr;
}

constexpr float kInPassing = 8;

}  // namespace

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

bool HasAnybodyWaitedLong() {
  return !ListLongWaits().empty();
}

const ResourceProcessor* FindForLongestWait(const glm::vec3& from) {
  for (const Wait& wait : ListMissedGoods()) {
    const ResourceProcessor* source = FindWayToGoods(wait.itemId, from);
    const bool isBeingMade = source && !source->isAvailableForPick;
    if (source && !isBeingMade) return source;
  }
  return nullptr;
}

bool IsAnyTillCrowded(const ProcessorsManager& stations) {
  constexpr int kCrowd = 3;
  return std::ranges::any_of(stations.ActiveCashRegisters(), [](const auto& till) {
    return till && !till->IsServed() && till->customerNum >= kCrowd;
  });
}

bool IsPlayerServing(const ProcessorsManager& stations) {
  const auto isServedByHim = [](const auto& place) { return place && place->IsPlayerServing(); };
  return std::ranges::any_of(stations.ActiveCashRegisters(), isServedByHim) ||
         std::ranges::any_of(stations.ActiveFoodCounters(), isServedByHim);
}

engine::SceneObject* FindMoneyBeside(const glm::vec3& from) {
  return FindBestTable(from, kInPassing);
}

engine::SceneObject* FindMoney(const glm::vec3& from, const engine::SceneObject* goal) {
  if (goal) return FindBestTable(from, std::min(kInPassing, glm::distance(from, goal->Position())));
  engine::SceneObject* beside = FindMoneyBeside(from);
  return beside ? beside : FindBestTable(from, std::numeric_limits<float>::max());
}

int CountTableMoney() {
  int money = 0;
  engine::World::Visit<MoneyPack>([&](const MoneyPack& table) { money += table.OnTableMoney(); });
  return money;
}

bool IsMoneyWaiting() {
  constexpr int kWorthIt = 4;  // as a part of what he has
  return CountTableMoney() > Wallet::OfStore().Amount() / kWorthIt;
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
