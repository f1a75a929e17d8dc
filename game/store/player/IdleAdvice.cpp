#include "game/store/player/IdleAdvice.h"

#include <algorithm>

#include "engine/scene/World.h"
#include "framework/EventCenter.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/Beckoning.h"
#include "game/stage/GameJoystick.h"
#include "game/store/StoreEvents.h"
#include "game/store/goods/InHandItemsController.h"
#include "game/store/goods/ItemArea.h"
#include "game/store/player/GoodsAdvice.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/StoreNeeds.h"
#include "game/store/player/Waymark.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ResourceProcessor.h"
#include "game/store/stations/TradingPlace.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

constexpr float kSecondsBetweenLooks = 0.5f;
constexpr float kIdleSeconds = 3;
constexpr float kSecondsBetweenCalls = 2;  // while it still hops, so that he sees it whenever he comes near

// Fields for single goods lie flat on the ground.
void Beckon(engine::SceneObject& place) {
  place.Find<ItemArea>() ? Beckoning::StartFlat(place) : Beckoning::Start(place);
}

}  // namespace

engine::FrameTask IdleAdvice::Watch() {
  float idleSeconds = 0;
  for (;; co_await engine::Seconds(kSecondsBetweenLooks)) {
    const bool isBusy = player_.isAIEnable || GameJoystick::AutoplayLockMovementConditon();
    const ProcessorsManager* stations = ProcessorsManager::Instance();
    if (HasNews() || (stations && IsPlayerServing(*stations))) {
      idleSeconds = 0;
      lastNews_ = engine::Time::Now();
      if (player_.waymark) player_.waymark->Hide();
    } else if (!isBusy) {  // whoever reads isn't at a loss
      idleSeconds += kSecondsBetweenLooks;
    }
    if (isBusy) continue;
    if (customers_.Look()) hinted_ = {};  // what the arrow shows now isn't of its own choice
    if (idleSeconds < kIdleSeconds) continue;
    idleSeconds = kIdleSeconds - kSecondsBetweenCalls;
    Help();
  }
}

// What only passes through his hands while he stands between two fields isn't any, nor is what trickles in
// where he stands at the till's cash, or into his hands and out of them at a machine that is slow.
bool IdleAdvice::HasNews() {
  constexpr double kSecondsToLoad = 6;
  constexpr double kSecondsToUnload = 4;
  const int money = Wallet::OfStore().Amount();
  const int goods = player_.GetInHandItemNum();
  const bool isOnHisWay = player_.IsMoving();
  if (isOnHisWay) lastStep_ = engine::Time::Now();
  const int before = std::exchange(money_, money);
  const double stay = engine::Time::Now() - lastStep_;
  const bool isTrading =
      (goods < fewestGoods_ && stay < kSecondsToUnload) || (goods > mostGoods_ && stay < kSecondsToLoad);
  const bool isNew = money < before || (money > before && isOnHisWay) || isTrading;
  fewestGoods_ = isOnHisWay ? goods : std::min(goods, fewestGoods_);
  mostGoods_ = isOnHisWay ? goods : std::max(goods, mostGoods_);
  return isNew;
}

// Where something else leads him to already, and he has something to do there.
bool IdleAdvice::HasHisTask() const {
  const engine::SceneObject* place = player_.PlaceShownByArrow();
  return player_.PlaceForGoods() || (place && place != hinted_.Get() && IsTradingPlace(*place));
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
  const bool hasTask = HasHisTask();
  const bool isTaught = PlayerPrefsProperties::CurrentTutorialGuide() != TutorialGuideStep::Finished;
  OnPlayerAtLossEvent event;
  if (!hasTask || !isTaught) framework::EventCenter::PostEvent(event);  // pads hop for whoever minds no arrow
  if (hasTask) {
    Beckon(*place);
    return place;
  }
  return event.Caller || isTaught ? event.Caller : CallToWork();
}

// What gets somebody on who knows nothing, the first that there is: cash that he passes anyway, whoever needs
// what he carries, cash further off, customers whom nobody serves, what the store has run out of, and the bin
// for goods that only keep him from that.
engine::SceneObject* IdleAdvice::CallToWork() {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  if (!stations) return nullptr;
  const bool hasGoods = player_.GetInHandItemNum() > 0;
  if (IsHintFresh()) return hinted_.Get();
  const bool canWait = goods_.HasLeftoversOnly() && goods_.IsCalledAway();
  engine::SceneObject* taker = hasGoods && !canWait ? goods_.FindTaker() : nullptr;
  engine::SceneObject* place = FindMoney(player_.Owner().Position(), taker);
  if (!place && taker) return CallWithGoodsTo(taker);
  if (!place) place = FindUnattended(*stations);
  engine::SceneObject* needed = place ? nullptr : FindWhatIsNeeded(*stations);
  if (!place && !goods_.HasFullHands()) place = needed;
  if (!place && hasGoods && !IsWorthKeeping(needed)) return CallWithGoodsTo(goods_.FindBin());
  if (!place && hasGoods && goods_.HasFullHands()) return CallWithGoodsTo(FindWhereToWait());
  if (!place) return nullptr;
  player_.HintAt(*place);
  hinted_ = place;
  lastHint_ = engine::Time::Now();
  Beckon(*place);
  return place;
}

// While others are at work, what the store needs most changes from one second to the next.
bool IdleAdvice::IsHintFresh() const {
  constexpr double kSeconds = 6;
  return hinted_ && player_.PlaceShownByArrow() == hinted_.Get() &&
         engine::Time::Now() < lastHint_ + kSeconds;
}

engine::SceneObject* IdleAdvice::CallWithGoodsTo(engine::SceneObject* place) const {
  if (!place) return nullptr;
  player_.ShowWhereGoodsBelong(*place);
  Beckon(*place);
  return place;
}

// Customers take something from a full shelf every few seconds, and a machine uses up what it has.
engine::SceneObject* IdleAdvice::FindWhereToWait() const {
  const int itemId = player_.InHandItems()->GetLastItemType();
  const ResourceProcessor* taker = FindNextTaker(itemId);
  return taker ? &taker->PlaceFor(itemId) : nullptr;
}

// What nobody has room for just now is wanted again in a moment, and what nobody takes yet by what he buys
// next. But a machine may stand still until somebody with free hands fetches what it has made.
bool IdleAdvice::IsWorthKeeping(const engine::SceneObject* needed) const {
  const double patience = HasAnybodyWaitedLong() ? 8 : 25;
  if (!HasGoodsTaker(player_.InHandItems()->GetLastItemType())) return !needed || !goods_.HasFullHands();
  return !needed || engine::Time::Now() < lastNews_ + patience;
}

// Whoever has waited for long comes first, then others who wait for something; and what lies ready somewhere,
// since it sells at once, before what has to be made.
engine::SceneObject* IdleAdvice::FindWhatIsNeeded(const ProcessorsManager& stations) const {
  if (const auto* source = FindForLongestWait(player_.Owner().Position())) {
    return &source->PlaceFor(source->ProduceItemId);
  }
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
