#include "game/store/player/IdleAdvice.h"

#include <algorithm>

#include "engine/scene/World.h"
#include "framework/EventCenter.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/Beckoning.h"
#include "game/stage/GameJoystick.h"
#include "game/store/StoreEvents.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/checkout/MoneyPack.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/goods/ItemArea.h"
#include "game/store/player/GoodsAdvice.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/Waymark.h"
#include "game/store/stations/FoodCounter.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/Shelf.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

constexpr float kSecondsBetweenLooks = 1;
constexpr float kIdleSeconds = 6;
constexpr float kSecondsBetweenCalls = 2;  // while it still hops, so that he sees it whenever he comes near

engine::SceneObject* FindMoney() {
  const MoneyPack* fullest = nullptr;
  engine::World::Visit<MoneyPack>([&](const MoneyPack& table) {
    if (table.OnTableMoney() > (fullest ? fullest->OnTableMoney() : 0)) fullest = &table;
  });
  return fullest && !fullest->moneyStacks.empty() ? &fullest->moneyStacks.front()->Owner() : nullptr;
}

// Where customers could pay, if somebody served them.
engine::SceneObject* FindUnattended(const ProcessorsManager& stations) {
  const CashRegister* crowded = stations.GetRegisterWithMostCustomer();
  if (crowded && crowded->customerNum > 0 && !crowded->CashierInRange) return &crowded->Owner();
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
};

std::vector<Need> ListWhatSells(const ProcessorsManager& stations) {
  std::vector<Need> needs;
  for (const auto& [itemId, shelf] : stations.AvailableProcessorRegistry().ActiveShelves()) {
    if (shelf && !shelf->IsFullConsumed()) needs.push_back({itemId, shelf->AutoplayPriority()});
  }
  for (const auto& counter : stations.ActiveFoodCounters()) {
    if (!counter) continue;
    for (const int itemId : counter->ConsumeTypes()) {
      needs.push_back({itemId, counter->GetAvailableConsumeItemNum(itemId)});
    }
  }
  return needs;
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
  const bool isHisTask = place && place != hinted_.Get() && place->Find<ResourceProcessor>();
  if (isHisTask || player_.PlaceForGoods()) {
    Beckon(*place);
    return place;
  }
  OnPlayerAtLossEvent event;
  framework::EventCenter::PostEvent(event);
  const bool isTaught = PlayerPrefsProperties::CurrentTutorialGuide() != TutorialGuideStep::Finished;
  return event.Caller || isTaught ? event.Caller : CallToWork();
}

// What he carries and somebody needs, then money, which gets everybody on whatever he carries.
engine::SceneObject* IdleAdvice::CallToWork() {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  if (!stations) return nullptr;
  const bool hasGoods = player_.GetInHandItemNum() > 0;
  engine::SceneObject* place = hasGoods ? goods_.LeadWithGoods() : nullptr;
  if (!place) {
    place = FindMoney();
    if (!place) place = FindUnattended(*stations);
    if (!place && !hasGoods) place = FindWhatIsNeeded(*stations);
    if (place) player_.HintAt(*place);
    hinted_ = place;
  }
  if (!place && hasGoods) place = goods_.LeadToBin();
  if (place) Beckon(*place);
  return place;
}

// What lies ready somewhere sells at once, so that it comes before what has to be made first.
engine::SceneObject* IdleAdvice::FindWhatIsNeeded(const ProcessorsManager& stations) const {
  const std::vector<Need> needs = ListWhatSells(stations);
  for (const auto find : {&FindGoodsSource, &FindWayToGoods}) {
    const ResourceProcessor* source = nullptr;
    int most = 0;
    for (const Need& need : needs) {
      if (need.urgency <= most) continue;
      const ResourceProcessor* found = find(need.itemId, player_.Owner().Position());
      if (!found) continue;
      source = found;
      most = need.urgency;
    }
    if (source) return &source->Owner();
  }
  return nullptr;
}

}  // namespace game
