#include "game/store/player/CustomersFirst.h"

#include <algorithm>
#include <utility>

#include "game/save/PlayerPrefsProperties.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/player/GoodsAdvice.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/StoreNeeds.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/store/stations/ProcessorsManager.h"
#include "game/store/stations/ResourceProcessor.h"
#include "game/store/stations/TradingPlace.h"
#include "game/store/stations/TrashBin.h"

namespace game {
namespace {

constexpr double kLongestLead = 20;  // to those who have waited long; then he has other plans
constexpr double kPadsTurn = 10;
constexpr double kTimeToSetOff = 5;  // to a pad that has just called him

bool IsRecent(const std::optional<double>& time) {
  return time && engine::Time::Now() < *time + kLongWait;
}

}  // namespace

bool CustomersFirst::Look() {
  const int before = std::exchange(carriedNum_, player_.GetInHandItemNum());
  if (PlayerPrefsProperties::CurrentTutorialGuide() != TutorialGuideStep::Finished) return false;
  if (carriedNum_ != before) {
    lastLead_.reset();
    lastUnloading_.reset();
  }
  fewestCarried_ = std::min(fewestCarried_, carriedNum_);
  KeepFromBin();
  NoticeCall();
  LetHimServe();
  NoticeEndOfErrand();
  NoticeApproach();
  const bool isLoading = carriedNum_ > before && !goods_.HasFullHands();
  const engine::SceneObject* place = player_.PlaceForGoods();
  const bool isOnWayToPad = !place && engine::Time::Now() < approachEnd_;
  if (isLoading || isOnWayToPad) return false;
  if (place && !IsMachine(*place)) return TurnToCustomers(*place);
  return LeadWithGoods() || (!place && (LeadToLongWait() || LeadToUnload()));
}

// As soon as there is more to do elsewhere, a piece or two that nobody stands there for don't keep him from
// it, nor does what he was only shown because he had nothing to do.
void CustomersFirst::NoticeCall() {
  const bool wasCalled = std::exchange(isCalledAway_, goods_.IsCalledAway());
  if (!isCalledAway_ || wasCalled) return;
  if (goods_.HasLeftoversOnly() && !goods_.FindAwaitingTaker()) player_.EndAdvice();
  const engine::SceneObject* shown = player_.PlaceShownByArrow();
  if (shown && !player_.PlaceForGoods() && IsTradingPlace(*shown)) player_.EndHint(*shown);
}

// The queue would only be longer when he comes back.
void CustomersFirst::LetHimServe() const {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  const engine::SceneObject* shown = player_.PlaceShownByArrow();
  const bool isLedAway =
      shown && !player_.PlaceForGoods() && IsTradingPlace(*shown) && !shown->Find<CashRegister>();
  if (isLedAway && stations && IsPlayerServing(*stations)) player_.EndHint(*shown);
}

// Whoever has come to what they want is told where to bring it, before the next pad calls him.
void CustomersFirst::NoticeEndOfErrand() {
  if (errand_ == Errand::Bringing && !player_.PlaceForGoods()) BeginPadsTurn();
  if (errand_ != Errand::Called || !calledTo_) return;
  if (player_.PlaceShownByArrow() == calledTo_.Get()) return;
  const bool isTill = calledTo_->Find<CashRegister>();
  if (isTill || !IsNear(*calledTo_)) return BeginPadsTurn();
  errand_ = Errand::Fetching;
}

// Whoever has gone elsewhere with them all the same is left in peace for a while.
bool CustomersFirst::LeadWithGoods() {
  engine::SceneObject* taker = IsRecent(lastLead_) ? nullptr : goods_.FindAwaitingTaker();
  const bool hasFetchedSome = errand_ == Errand::Fetching && carriedNum_ > fewestCarried_;
  if (!taker && hasFetchedSome && !IsRecent(lastLead_)) taker = goods_.FindTaker();
  if (!taker || (player_.PlaceForGoods() && IsMachine(*taker))) return false;
  LetBring(*taker);
  return true;
}

// He may have taken something since that is missed elsewhere, while nobody stands where he is led.
bool CustomersFirst::TurnToCustomers(const engine::SceneObject& place) {
  const ResourceProcessor* station = FindStationAt(place);
  const bool isAwaitedThere = !station || AreGoodsSoldOut(station->ProduceItemId);
  engine::SceneObject* taker = isAwaitedThere ? nullptr : goods_.FindSoldOutTaker();
  if (!taker || taker == &place) return false;
  LetBring(*taker);
  return true;
}

void CustomersFirst::LetBring(engine::SceneObject& taker) {
  lastLead_ = engine::Time::Now();
  errand_ = Errand::Bringing;
  player_.ShowWhereGoodsBelong(taker);
}

// Once somebody has got something, or he didn't follow.
void CustomersFirst::BeginPadsTurn() {
  errand_ = Errand::None;
  padsTurnEnd_ = engine::Time::Now() + kPadsTurn;
}

// Nobody turns around right before a pad, nor as soon as one has called him. Once he has bought something,
// those who wait have their turn.
void CustomersFirst::NoticeApproach() {
  constexpr double kRest = 6;  // on the way there
  const auto last = std::exchange(pad_, player_.TargetGuideArrowRenderer());
  if (last.Get() != pad_.Get()) {
    padsTurnEnd_ = last ? 0 : engine::Time::Now() + kTimeToSetOff;
    approachEnd_ = 0;
  }
  const engine::SceneObject* shown = player_.PlaceShownByArrow();
  if (shown && IsTradingPlace(*shown)) {
    approachEnd_ = 0;  // he goes there, and the pad only lies in the same direction
  } else if (player_.IsOnWayToPad() || player_.IsOnWayShownByArrow()) {
    approachEnd_ = engine::Time::Now() + kRest;
  }
}

bool CustomersFirst::LeadToLongWait() {
  const ProcessorsManager* stations = ProcessorsManager::Instance();
  const engine::SceneObject* shown = player_.PlaceShownByArrow();
  const bool hasTask = shown && IsTradingPlace(*shown);
  const bool canGrow = pad_ || IsMoneyWaiting();  // which a full store never would without a pad's turn
  const bool isPadsTurn = canGrow && engine::Time::Now() < padsTurnEnd_;
  const bool isAtPad = pad_ && IsNear(pad_->Owner());  // and only has to step on it
  if (isPadsTurn || isAtPad || !stations || hasTask || IsPlayerServing(*stations)) return false;
  const bool isDue = HasAnybodyWaitedLong() || IsAnyTillCrowded(*stations);
  if (!isDue || goods_.FindAwaitingTaker()) return false;
  if (engine::SceneObject* money = pad_ ? nullptr : FindMoneyBeside(player_.Owner().Position())) {
    player_.HintAt(*money);
    return true;
  }
  if (engine::SceneObject* till = FindUnattended(*stations)) {
    player_.HintAt(*till, kLongestLead);
  } else if (const auto* source = FindForLongestWait(player_.Owner().Position())) {
    FetchFrom(source->PlaceFor(source->ProduceItemId));
  }
  if (player_.PlaceShownByArrow() == shown) return false;  // he serves somebody there already
  errand_ = Errand::Called;
  fewestCarried_ = carriedNum_;
  calledTo_ = player_.PlaceShownByArrow();
  return true;
}

bool CustomersFirst::IsNear(const engine::SceneObject& place) const {
  constexpr float kNear = 6;
  return glm::distance(place.Position(), player_.Owner().Position()) < kNear;
}

// Nobody waits for them yet, but he can do nothing else, unless he can buy something.
bool CustomersFirst::LeadToUnload() {
  const bool isCalledByPad = player_.TargetGuideArrowRenderer();
  if (isCalledByPad || !goods_.HasFullHands() || IsRecent(lastUnloading_)) return false;
  engine::SceneObject* taker = goods_.FindTaker();
  if (!taker) return false;
  lastUnloading_ = engine::Time::Now();
  player_.ShowWhereGoodsBelong(*taker);
  return true;
}

// With free hands. Who takes nothing of what fills them now may come with the next pad.
void CustomersFirst::FetchFrom(engine::SceneObject& place) const {
  if (!goods_.HasFullHands()) return player_.HintAt(place, kLongestLead);
  engine::SceneObject* taker = goods_.FindTaker();
  if (taker) player_.ShowWhereGoodsBelong(*taker);
}

// Somebody may have room again for what was to go there.
void CustomersFirst::KeepFromBin() const {
  const engine::SceneObject* place = player_.PlaceForGoods();
  engine::SceneObject* taker = place && place->Find<TrashBin>() ? goods_.FindTaker() : nullptr;
  if (taker) player_.ShowWhereGoodsBelong(*taker);
}

}  // namespace game
