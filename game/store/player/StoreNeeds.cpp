#include "game/store/player/StoreNeeds.h"

#include <algorithm>
#include <functional>

#include "engine/scene/World.h"
#include "game/save/Purse.h"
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

// The one that is most worth the way. A few coins can wait, unless they buy the next thing.
engine::SceneObject* FindBestTable(const glm::vec3& from, int lackingMoney,
                                   const std::function<bool(const glm::vec3&)>& isInReach) {
  constexpr int kWorthIt = 10;  // as a part of what he has
  constexpr float kOnePlace = 8;
  const int aFewCoins = Wallet::OfStore().Amount() / kWorthIt;
  const int least = lackingMoney > 0 ? std::min(aFewCoins, lackingMoney - 1) : aFewCoins;
  const MoneyPack* best = nullptr;
  float most = 0;
  engine::World::Visit<MoneyPack>([&](const MoneyPack& table) {
    const glm::vec3 place = table.Owner().Position();
    const float worth = static_cast<float>(table.OnTableMoney()) / (glm::distance(from, place) + kOnePlace);
    if (table.OnTableMoney() <= least || worth <= most || !isInReach(place)) return;
    best = &table;
    most = worth;
  });
  return best && !best->moneyStacks.empty() ? &best->moneyStacks.front()->Owner() : nullptr;
}

// A good that a shelf or a counter has room for.
struct Need {
  int itemId;
  int urgency;
  int room;
  bool isAwaited;  // by customers, who get none
};

std::vector<Need> ListNeeds() {
  std::vector<Need> needs;
  const ProcessorsManager& stations = *ProcessorsManager::Instance();
  for (const auto& [itemId, shelf] : stations.AvailableProcessorRegistry().ActiveShelves()) {
    if (!shelf || shelf->IsFullConsumed()) continue;
    needs.push_back(
        {itemId, shelf->AutoplayPriority(), shelf->GetAvailableConsumeItemNum(), AreGoodsSoldOut(itemId)});
  }
  for (const auto& counter : stations.ActiveFoodCounters()) {
    if (!counter) continue;
    for (const int itemId : counter->ConsumeTypes()) {
      const int room = counter->GetAvailableConsumeItemNum(itemId);
      needs.push_back({itemId, room, room, AreGoodsSoldOut(itemId)});
    }
  }
  std::ranges::stable_sort(needs, std::greater(), &Need::urgency);
  return needs;
}

// A helper takes such goods there already. What they are made of may still be missing.
bool IsTooLateFor(int itemId, const ResourceProcessor& source) {
  return source.HandsOut(itemId) && AreGoodsBeingBrought(itemId);
}

}  // namespace

const ResourceProcessor* FindWhatSells(const glm::vec3& from, bool isAlsoBrought) {
  struct Round {
    bool isAwaited;
    int leastRoom;
  };
  constexpr int kAFew = 3;  // or most of an armful would be left over
  const std::vector<Need> needs = ListNeeds();
  for (const auto& [isAwaited, leastRoom] : {Round{true, 0}, Round{false, kAFew}, Round{false, 0}}) {
    for (const auto find : {&FindGoodsSource, &FindWayToGoods}) {
      for (const Need& need : needs) {
        const bool isDue = need.urgency > 0 && need.room >= leastRoom;
        if (!isDue || (isAwaited && !need.isAwaited)) continue;
        const ResourceProcessor* source = find(need.itemId, from);
        if (source && (isAlsoBrought || !IsTooLateFor(need.itemId, *source))) return source;
      }
    }
  }
  return nullptr;
}

bool HasAnybodyWaitedLong() {
  return !ListLongWaits().empty();
}

const ResourceProcessor* FindForLongestWait(const glm::vec3& from) {
  const ResourceProcessor* first = nullptr;
  double longest = 0;
  for (const CustomerController* customer : ListLongWaits()) {
    if (customer->SecondsWaited() <= longest) continue;
    for (const CustomerNeed& need : customer->CustomerNeedList()) {
      const int itemId = need.ResourceId;
      if (need.IsFulfilled() || !AreGoodsSoldOut(itemId) || AreGoodsBeingBrought(itemId)) continue;
      const ResourceProcessor* source = FindWayToGoods(itemId, from);
      const bool isBeingMade = source && !source->isAvailableForPick;
      if (!source || isBeingMade) continue;
      first = source;
      longest = customer->SecondsWaited();
    }
  }
  return first;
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

engine::SceneObject* FindMoneyBeside(const glm::vec3& from, int lackingMoney,
                                     const engine::SceneObject* goal) {
  constexpr float kInPassing = 8;
  return FindBestTable(from, lackingMoney, [&](const glm::vec3& place) {
    const float rest =
        goal ? glm::distance(place, goal->Position()) - glm::distance(from, goal->Position()) : 0;
    return glm::distance(from, place) + rest < kInPassing;
  });
}

engine::SceneObject* FindMoney(const glm::vec3& from, int lackingMoney) {
  engine::SceneObject* beside = FindMoneyBeside(from, lackingMoney);
  return beside ? beside : FindBestTable(from, lackingMoney, [](const glm::vec3&) { return true; });
}

int CountTableMoney() {
  int money = 0;
  engine::World::Visit<MoneyPack>(
      [&](const MoneyPack& table) { money = AddWithin(0, money, table.OnTableMoney()); });
  return money;
}

bool IsMoneyWaiting(int lackingMoney) {
  constexpr int kWorthIt = 4;  // as a part of that
  return CountTableMoney() > lackingMoney / kWorthIt;
}

engine::SceneObject* FindUnattended(const ProcessorsManager& stations) {
  const CashRegister* crowded = nullptr;
  for (const auto& place : stations.ActiveCashRegisters()) {
    if (!place || place->CashierInRange || place->IsCashierSet) continue;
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
