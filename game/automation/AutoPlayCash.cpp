/*
 * Finds the places where the bot can earn or pick up money, and keeps him standing there until it
 * is done. HasWork stores a register or counter in targetRegister, but for delivery money and cash
 * machines it only reports that there are some. CheckForCash looks for those two afresh and puts
 * them first, so the stored station has its turn only when both are missing, and one of the two
 * setters has to run beforehand. Small overloads for registers and counters let the same templates
 * handle both.
 */
#include "game/automation/AutoPlayCash.h"

#include <algorithm>

#include "engine/scene/World.h"
#include "game/automation/AutoPlaySetting.h"
#include "game/automation/AutoPlayTargets.h"
#include "game/automation/AutoPlayWalk.h"
#include "game/boosts/AtmManager.h"
#include "game/progression/UnlockPlot.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/checkout/MoneyPack.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/deliveries/CarDeliveryMoneyTable.h"
#include "game/store/stations/FoodCounter.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

constexpr int kMoneyWorthAWalk = 100;  // on a table that somebody else looks after
constexpr float kRegisterInterval = 0.5f;
constexpr double kLongestAtm = 20;  // for a machine that gives nothing, such as without a video
constexpr double kBetweenAtms = 120;

// ---- the two kinds of places where customers pay

MoneyPack* PackOf(const CashRegister& cashRegister) {
  return cashRegister._moneyPack.Get();
}
MoneyPack* PackOf(const FoodCounter& counter) {
  return counter.moneyPack.Get();
}

glm::vec3 PlaceToServe(const CashRegister& cashRegister) {
  return cashRegister.PlayerPoint();
}
glm::vec3 PlaceToServe(const FoodCounter& counter) {
  return counter.GetWorkerPoint(-1);
}

bool HasCashier(const CashRegister& cashRegister) {
  return cashRegister.CashierInRange;
}
bool HasCashier(const FoodCounter& counter) {
  return counter.IsCashierIn;
}

bool HasCustomer(const CashRegister& cashRegister) {
  return cashRegister.customerNum > 0;
}
bool HasCustomer(const FoodCounter& counter) {
  return counter.isFirstCustomerSatisfiable();
}

// ---- which of them

template <class Station>
int MoneyAt(const Station& station) {
  const MoneyPack* pack = PackOf(station);
  // A station without a pack counts as an empty table.
  return pack ? pack->OnTableMoney() : 0;
}

// With what the player has already.
bool IsEnoughForPad(int money) {
  // With 300 in the wallet and 250 on the table, a pad for 550 is enough, and one for 551 isn't.
  // No money on the table gives false even if the wallet alone would do, so that nobody walks or
  // leaves for nothing.
  const int withPlayer = Wallet::OfStore().Amount();
  return money > 0 && std::ranges::any_of(UnlockPlot::UnlockPlots(), [=](const UnlockPlot* plot) {
           return !plot->IsForVideos() && plot->UnlockPrice <= withPlayer + money;
         });
}

// The last match wins, and the condition is asked for every station that exists, even after a
// match. It has to accept both kinds of station, hence the generic lambdas of the callers.
template <class Condition>
UnlockObject* FindLastRegister(const Condition& condition) {
  UnlockObject* chosen = nullptr;
  const auto look = [&](const auto& stations) {
    for (const auto& station : stations) {
      if (station && condition(*station)) chosen = station.Get();
    }
  };
  const ProcessorsManager& stations = *ProcessorsManager::Instance();
  AutoPlayTargets::IsRestaurant() ? look(stations.ActiveFoodCounters())
                                  : look(stations.ActiveCashRegisters());
  return chosen;
}

int MoneyOnAllTables() {
  int money = 0;
  // Never agrees to a station, as only the visit to each of them is wanted. Money for deliveries
  // isn't counted.
  FindLastRegister([&](const auto& station) {
    money += MoneyAt(station);
    return false;
  });
  return money;
}

// What was paid for deliveries, where it lies on its own table.
CarDeliveryMoneyTable* FindDeliveryMoney() {
  CarDeliveryMoneyTable* found = nullptr;
  engine::World::Visit<CarDeliveryMoneyTable>([&](CarDeliveryMoneyTable& table) {
    if (table.CarMoneyStack() && table.CarMoneyStack()->OnTableMoney() > 0) found = &table;
  });
  return found;
}

}  // namespace

bool AutoPlayCash::LiesPriceOfPad() {
  return IsEnoughForPad(MoneyOnAllTables());
}

bool AutoPlayCash::HasWork() {
  return SetTargetRegister() || FindDeliveryMoney() || FindReadyAtm();
}

bool AutoPlayCash::SetTargetRegister() {
  // Much money is worth a walk, and any to whoever has none, or when the next pad can be paid with all that
  // lies about.
  const int worthAWalk = LiesPriceOfPad() ? 0 : std::min(kMoneyWorthAWalk, Wallet::OfStore().Amount());
  // A wallet of 5000 asks for more than 100 on the table, one of 30 for more than 30, and an empty
  // one for anything above 0.
  targetRegister = FindLastRegister([=](const auto& station) {
    // Without a cashier only a customer counts, not the money that lies there. Such money is left
    // to SetRegisterWithMoney.
    return HasCashier(station) ? MoneyAt(station) > worthAWalk : HasCustomer(station);
  });
  return static_cast<bool>(targetRegister);
}

bool AutoPlayCash::SetRegisterWithMoney() {
  targetRegister = FindLastRegister([](const auto& station) { return MoneyAt(station) > 0; });
  return static_cast<bool>(targetRegister);
}

engine::FrameTask AutoPlayCash::CheckForCash() {
  if (const AtmAds* machine = FindReadyAtm()) {
    co_await WaitAtmRvMoney(machine);
  } else if (const CarDeliveryMoneyTable* deliveries = FindDeliveryMoney()) {
    co_await WaitReceiveMoney(deliveries->CarMoneyStack());
  } else if (const auto counter = engine::Ref<FoodCounter>::Cast(targetRegister.Get())) {
    co_await WaitRegister(counter);
  } else if (const auto cashRegister = engine::Ref<CashRegister>::Cast(targetRegister.Get())) {
    co_await WaitRegister(cashRegister);
  }
}

const AtmAds* AutoPlayCash::FindReadyAtm() const {
  if (!AutoPlaySetting::Instance().CliamAtmRvMoney || engine::Time::Now() < nextAtmTime_) return nullptr;
  AtmManager& machines = AtmManager::Instance();
  if (!machines.IsActivated()) return nullptr;
  machines.FindTargetAtm();
  return machines.TargetAtm();
}

engine::FrameTask AutoPlayCash::WaitAtmRvMoney(engine::Ref<const AtmAds> machine) {
  const double latest = engine::Time::Now() + kLongestAtm;
  // Set before the wait, so the pause counts from the start however the visit ends. Of the 120
  // seconds at most about 20 are spent at the machine, and the rest is free for other work.
  nextAtmTime_ = engine::Time::Now() + kBetweenAtms;
  while (machine && AtmManager::Instance().IsActivated() && engine::Time::Now() < latest) {
    walk_.StayAt(machine->PathingTransform()->Position());
    co_await engine::NextFrame();
  }
}

// Until everybody has paid, or something new can be had for what has been paid.
template <class Station>
engine::FrameTask AutoPlayCash::WaitRegister(engine::Ref<Station> station) {
  // The station is tested first in each round, as it may have gone during the pause. Only the
  // money of this one station is weighed against the pads here, not that of all tables.
  while (station && !HasCashier(*station) && HasCustomer(*station) && !IsEnoughForPad(MoneyAt(*station))) {
    walk_.StayAt(PlaceToServe(*station));
    co_await engine::Seconds(kRegisterInterval);
  }
  // Whatever ended the loop, the money is fetched before he leaves. A missing pack ends the next
  // task at once.
  if (station) co_await WaitReceiveMoney(PackOf(*station));
}

engine::FrameTask AutoPlayCash::WaitReceiveMoney(engine::Ref<MoneyGroup> money) {
  // Nothing here takes the money: he stands at a stack until its amount has fallen to zero, then
  // goes on to the next. Group and size are read again in each round, since both may change while
  // he waits.
  for (size_t i = 0; money && i < money->moneyStacks.size(); ++i) {
    const engine::Ref<MoneyStack> stack = money->moneyStacks[i];
    while (stack && stack->CurrMoney() > 0) {
      walk_.StayAt(stack->Owner().Position());
      co_await engine::NextFrame();
    }
  }
}

}  // namespace game
