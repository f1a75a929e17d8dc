#include "game/store/player/GoodsAdvice.h"

#include "engine/scene/Time.h"
#include "framework/EventCenter.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/Beckoning.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/Nearest.h"
#include "game/store/StoreEvents.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/checkout/MoneyPack.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ProduceCapacityUi.h"
#include "game/store/stations/ProducerManager.h"
#include "game/store/stations/Shelf.h"
#include "game/store/stations/TrashBin.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

constexpr float kPatience = 0.4f;  // whoever only runs past wants no advice
constexpr float kSecondsBetweenLooks = 1;
constexpr double kIdleSeconds = 10;
constexpr double kSecondsBetweenCalls = 4;  // he may have been too far away to see it

// Where there is money to take, or to earn at a register that nobody else looks after.
engine::SceneObject* FindIncome(const ProcessorsManager& stations) {
  const CashRegister* withMoney = stations.GetRegisterWithMostMoney();
  if (withMoney && withMoney->_moneyPack && !withMoney->_moneyPack->moneyStacks.empty()) {
    return &withMoney->_moneyPack->moneyStacks.front()->Owner();
  }
  const CashRegister* crowded = stations.GetRegisterWithMostCustomer();
  const bool isWaiting = crowded && crowded->customerNum > 0 && !crowded->CashierInRange;
  return isWaiting ? &crowded->Owner() : nullptr;
}

}  // namespace

void GoodsAdvice::Enter(ResourceProcessor& station) {
  if (station.ProcessorType != ResourceProcessorType::Shelf || player_.isAIEnable) return;
  at_ = &static_cast<Shelf&>(station);
  player_.StartTask(task_, WaitAt(at_));
}

void GoodsAdvice::Leave(const ResourceProcessor& station) {
  if (at_.Get() == &station) engine::Component::StopTask(task_);
}

engine::FrameTask GoodsAdvice::WaitAt(engine::Ref<Shelf> shelf) {
  do {
    co_await engine::Seconds(kPatience);
  } while (player_.IsMoving());
  const bool hasNothingForIt =
      player_.GetInHandItemNum() > 0 && shelf && player_.GetInHandItemNumByType(shelf->ProduceItemId) == 0;
  if (!hasNothingForIt) co_return;
  if (shelf->shelfUi) shelf->shelfUi->Refuse();
  LeadWithGoods();
}

const ResourceProcessor* GoodsAdvice::LeadWithGoods() const {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  ResourceProcessor* taker = FindGoodsTaker(player_.InHandItems()->GetLastItemType());
  if (!taker) taker = FindGoodsTaker(player_.InHandItems()->GetFirstItemType());
  if (!taker && stations) taker = stations->GetClosestTrashBin(player_.Owner().Position());
  if (taker) player_.LeadWithGoodsTo(taker->Owner());
  return taker;
}

// ---- for whoever doesn't know what to do next

engine::FrameTask GoodsAdvice::WatchIdleness() {
  std::pair<int, int> last;  // money and goods
  double since = engine::Time::Now();
  for (;; co_await engine::Seconds(kSecondsBetweenLooks)) {
    const std::pair now{Wallet::OfStore().Amount(), player_.GetInHandItemNum()};
    const bool isLed = player_.isAIEnable || GameJoystick::AutoplayLockMovementConditon();
    if (std::exchange(last, now) != now) since = engine::Time::Now();
    if (isLed || engine::Time::Now() < since + kIdleSeconds) continue;
    since = engine::Time::Now() - kIdleSeconds + kSecondsBetweenCalls;
    Help();
  }
}

void GoodsAdvice::Help() const {
  OnPlayerAtLossEvent event;
  framework::EventCenter::PostEvent(event);
  const bool isTaught = PlayerPrefsProperties::CurrentTutorialGuide() != TutorialGuideStep::Finished;
  if (event.IsShown || isTaught) return;
  if (player_.GetInHandItemNum() > 0) {
    if (const ResourceProcessor* taker = LeadWithGoods()) Beckoning::Start(taker->Owner());
  } else if (engine::SceneObject* needed = FindWhatIsNeeded()) {
    player_.HintAt(*needed);
    Beckoning::Start(*needed);
  }
}

engine::SceneObject* GoodsAdvice::FindWhatIsNeeded() const {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  if (!stations) return nullptr;
  if (engine::SceneObject* income = FindIncome(*stations)) return income;
  const Shelf* shelf = stations->GetShelfWithLeastItem();
  if (!shelf) return nullptr;
  const ResourceProcessor* source =
      FindNearest(ProducerManager::Instance().GetAvailableList(shelf->ProduceItemId),
                  player_.Owner().Position(), [](const ResourceProcessor&) { return true; });
  return source ? &source->Owner() : nullptr;
}

}  // namespace game
