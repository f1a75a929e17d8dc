#include "game/store/player/IdleAdvice.h"

#include <algorithm>
#include <limits>

#include "engine/scene/World.h"
#include "framework/EventCenter.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/Beckoning.h"
#include "game/stage/GameJoystick.h"
#include "game/store/StoreEvents.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/checkout/MoneyPack.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/goods/ItemArea.h"
#include "game/store/player/GoodsAdvice.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/Waymark.h"
#include "game/store/stations/FoodCounter.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/Shelf.h"
#include "game/store/stations/TradingPlace.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

constexpr float kSecondsBetweenLooks = 1;
constexpr float kIdleSeconds = 6;
constexpr float kSecondsBetweenCalls = 2;  // while it still hops, so that he sees it whenever he comes near

// The fullest table. On the way to somewhere only one that lies right there.
engine::SceneObject* FindMoney(const glm::vec3& from, const engine::SceneObject* goal) {
  constexpr float kInPassing = 8;
  const float reach =
      goal ? std::min(kInPassing, glm::distance(from, goal->Position())) : std::numeric_limits<float>::max();
  const MoneyPack* fullest = nullptr;
  engine::World::Visit<MoneyPack>([&](const MoneyPack& table) {
    const bool isNear = glm::distance(from, table.Owner().Position()) < reach;
    if (isNear && table.OnTableMoney() > (fullest ? fullest->OnTableMoney() : 0)) fullest = &table;
  });
  return fullest && !fullest->moneyStacks.empty() ? &fullest->moneyStacks.front()->Owner() : nullptr;
}

// Where customers could pay, if somebody served them.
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

// Fields for single goods lie flat on the ground.
void Beckon(engine::SceneObject& place) {
  place.Find<ItemArea>() ? Beckoning::StartFlat(place) : Beckoning::Start(place);
}

struct Need {
  int itemId;
  int urgency;
  bool isAwaited;  // by customers, who get none
};

std::vector<Need> ListWhatSells(const ProcessorsManager& stations) {
  std::vector<Need> needs;
  for (const auto& [itemId, shelf] : stations.AvailableProcessorRegistry().ActiveShelves()) {
    if (!shelf || shelf->IsFullConsumed()) continue;
    const bool isAwaited = shelf->PredictProducedNum() == 0 && shelf->customerNum > 0;
    needs.push_back({itemId, shelf->AutoplayPriority(), isAwaited});
  }
  for (const auto& counter : stations.ActiveFoodCounters()) {
    if (!counter) continue;
    for (const int itemId : counter->ConsumeTypes()) {
      const bool isAwaited = counter->GetItemNum(itemId) == 0 && counter->customerNum > 0;
      needs.push_back({itemId, counter->GetAvailableConsumeItemNum(itemId), isAwaited});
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

}  // namespace

engine::FrameTask IdleAdvice::Watch() {
  std::pair<int, int> last;  // money and goods
  float idleSeconds = 0;
  for (;; co_await engine::Seconds(kSecondsBetweenLooks)) {
    const std::pair now{Wallet::OfStore().Amount(), player_.GetInHandItemNum()};
    const bool isBusy = player_.isAIEnable || GameJoystick::AutoplayLockMovementConditon();
    if (std::exchange(last, now) != now) {
      idleSeconds = 0;
      lastNews_ = engine::Time::Now();
      if (player_.waymark) player_.waymark->Hide();
    } else if (!isBusy) {  // whoever reads isn't at a loss
      idleSeconds += kSecondsBetweenLooks;
    }
    if (isBusy || idleSeconds < kIdleSeconds) continue;
    idleSeconds = kIdleSeconds - kSecondsBetweenCalls;
    Help();
  }
}

void IdleAdvice::Help() {
  const engine::SceneObject* goal = CallToGoal();
  if (hinted_ && hinted_.Get() != goal) player_.EndHint(*hinted_);
  if (!player_.waymark) return;
  if (goal) {
    player_.waymark->LeadTo(*goal, player_.Owner().Position());
  } else {
    player_.waymark->Hide();
  }
}

// To where the arrow leads him already, if he has something to do there.
engine::SceneObject* IdleAdvice::CallToGoal() {
  engine::SceneObject* place = player_.PlaceShownByArrow();
  const bool isHisTask = place && place != hinted_.Get() && IsTradingPlace(*place);
  if (isHisTask || player_.PlaceForGoods()) {
    Beckon(*place);
    return place;
  }
  OnPlayerAtLossEvent event;
  framework::EventCenter::PostEvent(event);
  const bool isTaught = PlayerPrefsProperties::CurrentTutorialGuide() != TutorialGuideStep::Finished;
  return event.Caller || isTaught ? event.Caller : CallToWork();
}

// What gets somebody on who knows nothing, the first that there is: cash that he passes anyway, whoever needs
// what he carries, cash further off, customers whom nobody serves, what the store has run out of, and the bin
// for goods that only keep him from that.
engine::SceneObject* IdleAdvice::CallToWork() {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  if (!stations) return nullptr;
  const bool hasGoods = player_.GetInHandItemNum() > 0;
  engine::SceneObject* taker = hasGoods ? goods_.FindTaker() : nullptr;
  engine::SceneObject* place = FindMoney(player_.Owner().Position(), taker);
  if (!place && taker) return CallWithGoodsTo(taker);
  if (!place) place = FindUnattended(*stations);
  engine::SceneObject* needed = place ? nullptr : FindWhatIsNeeded(*stations);
  if (!place && !goods_.HasFullHands()) place = needed;
  if (!place && hasGoods && !IsWorthKeeping(needed)) return CallWithGoodsTo(goods_.FindBin());
  if (!place) return nullptr;
  player_.HintAt(*place);
  hinted_ = place;
  Beckon(*place);
  return place;
}

engine::SceneObject* IdleAdvice::CallWithGoodsTo(engine::SceneObject* place) const {
  if (!place) return nullptr;
  player_.ShowWhereGoodsBelong(*place);
  Beckon(*place);
  return place;
}

// What nobody has room for just now is wanted again in a moment. But a machine may stand still until somebody
// with free hands fetches what it has made.
bool IdleAdvice::IsWorthKeeping(const engine::SceneObject* needed) const {
  constexpr double kPatience = 10;
  return HasGoodsTaker(player_.InHandItems()->GetLastItemType()) &&
         (!needed || engine::Time::Now() < lastNews_ + kPatience);
}

// Whoever waits for something comes first; and what lies ready somewhere, since it sells at once, before what
// has to be made.
engine::SceneObject* IdleAdvice::FindWhatIsNeeded(const ProcessorsManager& stations) const {
  const std::vector<Need> needs = ListWhatSells(stations);
  for (const bool isAwaited : {true, false}) {
    for (const auto find : {&FindGoodsSource, &FindWayToGoods}) {
      const auto* source = FindForMostUrgent(needs, isAwaited, find, player_.Owner().Position());
      if (source) return &source->PlaceFor(source->ProduceItemId);
    }
  }
  return nullptr;
}

}  // namespace game
