#include "game/store/player/IdleAdvice.h"

#include "framework/EventCenter.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/Beckoning.h"
#include "game/stage/GameJoystick.h"
#include "game/store/StoreEvents.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/checkout/MoneyPack.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/player/GoodsAdvice.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/Waymark.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/Shelf.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

constexpr float kSecondsBetweenLooks = 1;
constexpr float kIdleSeconds = 6;
constexpr float kSecondsBetweenCalls = 2;  // while it still hops, so that he sees it whenever he comes near

// Where there is money to take, or to earn at a register that nobody else looks after.
engine::SceneObject* FindIncome() {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  if (!stations) return nullptr;
  const CashRegister* withMoney = stations->GetRegisterWithMostMoney();
  if (withMoney && withMoney->_moneyPack && !withMoney->_moneyPack->moneyStacks.empty()) {
    return &withMoney->_moneyPack->moneyStacks.front()->Owner();
  }
  const CashRegister* crowded = stations->GetRegisterWithMostCustomer();
  const bool isWaiting = crowded && crowded->customerNum > 0 && !crowded->CashierInRange;
  return isWaiting ? &crowded->Owner() : nullptr;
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

void IdleAdvice::Help() const {
  const engine::SceneObject* goal = CallToGoal();
  if (!player_.waymark) return;
  if (goal) {
    player_.waymark->LeadTo(*goal, player_.Owner().Position());
  } else {
    player_.waymark->Hide();
  }
}

// To where the arrow leads him already, if it does.
engine::SceneObject* IdleAdvice::CallToGoal() const {
  if (engine::SceneObject* place = player_.PlaceForGoods()) {
    Beckoning::Start(*place);
    return place;
  }
  OnPlayerAtLossEvent event;
  framework::EventCenter::PostEvent(event);
  const bool isTaught = PlayerPrefsProperties::CurrentTutorialGuide() != TutorialGuideStep::Finished;
  return event.Caller || isTaught ? event.Caller : CallToWork();
}

// Money gets everybody on, whatever he carries.
engine::SceneObject* IdleAdvice::CallToWork() const {
  engine::SceneObject* place = FindIncome();
  if (!place && player_.GetInHandItemNum() > 0) {
    place = goods_.LeadWithGoods();
  } else {
    if (!place) place = FindWhatIsNeeded();
    if (place) player_.HintAt(*place);
  }
  if (place) Beckoning::Start(*place);
  return place;
}

// What lies ready somewhere sells at once, so that it comes before what has to be made first.
engine::SceneObject* IdleAdvice::FindWhatIsNeeded() const {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  if (!stations) return nullptr;
  for (const auto find : {&FindGoodsSource, &FindWayToGoods}) {
    const ResourceProcessor* source = nullptr;
    int most = 0;
    for (const auto& [itemId, shelf] : stations->AvailableProcessorRegistry().ActiveShelves()) {
      if (!shelf || shelf->IsFullConsumed() || shelf->AutoplayPriority() <= most) continue;
      const ResourceProcessor* found = find(itemId, player_.Owner().Position());
      if (!found) continue;
      source = found;
      most = shelf->AutoplayPriority();
    }
    if (source) return &source->Owner();
  }
  return nullptr;
}

}  // namespace game
