#include "game/store/player/Errands.h"

#include <algorithm>
#include <utility>

#include "engine/picture/Visual.h"
#include "engine/walk/Area.h"
#include "engine/walk/Body.h"
#include "engine/walk/NextCorner.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/GameJoystick.h"
#include "game/store/checkout/CashRegister.h"
#include "game/store/checkout/MoneyStack.h"
#include "game/store/deliveries/CarDeliveryModelController.h"
#include "game/store/goods/ItemArea.h"
#include "game/store/player/MainPlayerController.h"
#include "game/store/player/PlayerStay.h"
#include "game/store/player/Waymark.h"
#include "game/store/stations/FoodCounter.h"
#include "game/store/stations/FoodProcessor.h"
#include "game/store/stations/GoodsTaker.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

constexpr double kSecondsBetweenLooks = 0.5;
constexpr double kTimeToRead = 3;    // an arrow, before it turns to something more urgent
constexpr double kTimeToSetOff = 5;  // before it turns to anything else
constexpr double kPause = 4.5;       // on his way there, before it turns him round
constexpr double kPatience = 0.8;    // where nothing changes hands
constexpr double kTimeToSell = 3;    // one, where there is no room yet for what he brings
constexpr double kTimeToMake = 7;    // one more of the slowest goods, for somebody who has come for it
constexpr double kOtherPlans = 8;    // of whoever goes elsewhere
constexpr double kLongestErrand = 20;
constexpr double kTurn = 10;  // of something else after that

// Nobody who has switched the arrows off.
bool IsLed() {
  return PlayerPrefsProperties::EnableTutorialArrow();
}

// A car that drives away is still to be seen.
bool IsGone(const engine::SceneObject& place) {
  const auto* car = place.Find<CarDeliveryModelController>();
  return !place.IsActive() || (car && car->Position() < 0);
}

}  // namespace

engine::FrameTask Errands::Watch() {
  for (double nextLook = 0;; co_await engine::NextFrame()) {
    NoticeTrade();
    const bool isOver = errand_.place && IsOver();
    if (isOver) End();
    if (!IsLed() && errand_.place) Begin({});
    const bool isNew = NoticePad() || isOver;
    const bool isBusy = !IsLed() || player_.isAIEnable || GameJoystick::AutoplayLockMovementConditon();
    if (isBusy || (!isNew && engine::Time::Now() < nextLook)) continue;
    nextLook = engine::Time::Now() + kSecondsBetweenLooks;
    if (!isNew) NoticeWhereHeGoes();  // or his last steps would count for what comes next
    Look();
  }
}

// ---- what comes next

// What he hasn't asked for waits until others have had their wish.
void Errands::Want(const Wish& wish) {
  if (!IsLed()) return;
  const Wish& last = list_.wish;
  const bool isOver = engine::Time::Now() > last.end || last.place.Get() != wish.place.Get();
  const bool isNew = isOver || (wish.isAsked && wish.goods != last.goods);  // some of them have been brought
  if ((isNew || last.isAsked) && !wish.isAsked && engine::Time::Now() < last.end) return;
  list_.wish = wish;
  const bool isUnread = engine::Time::Now() < errand_.began + kPatience;  // what is shown now
  if (!isNew || !(wish.isAsked || isUnread)) return;
  avoidedUntil_ = 0;
  Begin({});
  Look();
}

void Errands::Forget(const engine::SceneObject& place) {
  if (list_.wish.place.Get() != &place || engine::Time::Now() > list_.wish.end) return;
  list_.wish.end = 0;
  Begin({});
  Look();
}

// What he does himself may change it at once, others only after a while, or the arrow would turn there and
// back.
void Errands::Look() {
  const double now = engine::Time::Now();
  if (list_.IsAnyRoomForGoods()) list_.lastTrade = now;
  const auto [order, errand] = list_.FindFirst(now < avoidedUntil_ ? avoided_.Get() : nullptr);
  if (errand) list_.lastErrand = now;
  const bool isSame = (errand ? errand->place : nullptr) == errand_.place.Get();
  const double end = order < order_ ? errand_.began + kTimeToRead : lastDue_ + kTimeToSetOff;
  const bool isByOthers = errand_.place && !errand_.hasOtherGoods;
  const bool isInVain = errand_.hadGoods && !HasGoods() && !errand_.hasTraded;
  const bool isWithdrawn = list_.wish.place.Get() == errand_.place.Get() && now > list_.wish.end;
  if (!errand && errand_.place && !isInVain && !isWithdrawn) return;  // better than nothing, until it is over
  if (!isSame && !isInVain && (IsGettingOn() || (isByOthers && now < end))) return;
  if (!isSame) Begin(errand.value_or(Errand{}));
  order_ = order;
  lastDue_ = now;
}

void Errands::Begin(const Errand& errand) {
  const double now = engine::Time::Now();
  errand_ = {.place = errand.place, .isBringing = errand.isBringing, .began = now, .lastTrade = now};
  errand_.hadGoods = HasGoods();
  if (errand.place) errand_.nearest = glm::distance(errand.place->Position(), player_.Owner().Position());
  if (player_.waymark) player_.waymark->Hide();  // it would point to somewhere else
}

// After each errand the store may grow, unless it was for that.
void Errands::End() {
  const double now = engine::Time::Now();
  if (errand_.strayed > kOtherPlans || (!errand_.hasTraded && IsThere())) {
    avoided_ = errand_.place;
    avoidedUntil_ = now + kTurn;
  }
  const Wish& wish = list_.wish;
  const bool hasBrought = errand_.isBringing && errand_.hasTraded;  // who asked for it may not know yet
  const bool isGranted = wish.goods.empty() || (hasBrought && !wish.isAsked) || IsGone(*errand_.place);
  if (isGranted && wish.place.Get() == errand_.place.Get()) list_.wish.end = 0;
  list_.isOthersTurn &= !errand_.hasTraded;
  list_.growthEnd = errand_.place->Find<MoneyStack>() ? 0 : now + kTurn;
  Begin({});
}

bool Errands::IsGettingOn() const {
  const double pause = errand_.place ? kPause : kTimeToSetOff;  // before a pad he may think about it
  return errand_.lastStep > 0 && engine::Time::Now() < errand_.lastStep + pause;
}

bool Errands::IsOver() const {
  const double now = engine::Time::Now();
  const bool isTooLong =
      now > std::max(errand_.began, errand_.lastStep) + kLongestErrand;  // since he last followed it
  if (IsGone(*errand_.place) || isTooLong || errand_.strayed > kOtherPlans) return true;
  const auto* till = errand_.place->Find<CashRegister>();
  const bool isWish = ErrandList::IsForWish(order_);  // a quest may send him there for something else
  if (!isWish && till && till->IsServed() && !till->IsPlayerServing()) return true;
  const bool isRichEnough = errand_.hasTraded && player_.TargetGuideArrowRenderer();  // while more comes in
  if (isRichEnough && errand_.place->Find<MoneyStack>()) return true;
  const bool hasNothing = carriedNum_ == 0 && !list_.HasFullHands();  // nor does it still fly to him
  if (errand_.isBringing ? hasNothing : HasNoRoomForIt() || (isWish && list_.HasWholeOrder())) return true;
  const bool maySellSoon = errand_.isBringing && !errand_.hasTraded;
  const double patience = IsMoreBeingMade() ? kTimeToMake : maySellSoon ? kTimeToSell : kPatience;
  return IsThere() ? now > errand_.lastTrade + patience : errand_.hasTraded;
}

// ---- what he does

void Errands::NoticeTrade() {
  const int carriedNum = player_.GetInHandItemNum();
  const int money = Wallet::OfStore().Amount();
  const bool hasOtherGoods = std::exchange(carriedNum_, carriedNum) != carriedNum;
  const bool hasMoreMoney = std::exchange(money_, money) < money;
  if (hasOtherGoods) list_.lastTrade = engine::Time::Now();
  if (!errand_.place) return;
  const bool isThere = IsThere();
  const bool isFromBefore = !isThere && engine::Time::Now() < errand_.began + kPatience;  // and still flew
  errand_.hasOtherGoods |= hasOtherGoods && !isFromBefore;
  const bool isTrading = isThere && (hasOtherGoods || hasMoreMoney || IsServingThere());
  if (isTrading) errand_.lastStep = engine::Time::Now();
  if (isTrading || !isThere) errand_.lastTrade = engine::Time::Now();
  errand_.hasTraded |= isTrading;
}

// One that has just called him has its turn, and when he has bought it those have who wait. Arrows are lent
// from one pad to the next, so only their places tell them apart.
bool Errands::NoticePad() {
  constexpr float kSamePad = 1.5f;
  const engine::Visual* arrow = player_.TargetGuideArrowRenderer();
  const auto last = std::exchange(pad_, arrow ? std::optional(arrow->Owner().Position()) : std::nullopt);
  const bool isSame = last && pad_ ? glm::distance(*last, *pad_) < kSamePad : last == pad_;
  if (isSame) return false;
  list_.isOthersTurn |= last.has_value();
  list_.growthEnd = list_.isOthersTurn ? 0 : engine::Time::Now() + kTimeToSetOff;
  const bool hasSetOff = errand_.place && errand_.lastStep > 0;  // for something else
  if (!hasSetOff && (pad_ || !errand_.place)) Begin({});
  return true;
}

void Errands::NoticeWhereHeGoes() {
  const bool isNearer = HasComeNearer();
  if (isNearer) errand_.lastGain = engine::Time::Now();
  if (isNearer || IsFollowed()) errand_.lastStep = engine::Time::Now();
  if (IsFollowed()) {
    errand_.strayed = 0;
  } else if (player_.IsMoving()) {
    errand_.strayed += kSecondsBetweenLooks;
  }
}

// Than ever since it began.
bool Errands::HasComeNearer() {
  constexpr float kStep = 0.5f;
  if (!errand_.place || !player_.IsMoving()) return false;
  const float distance = glm::distance(errand_.place->Position(), player_.Owner().Position());
  if (distance > errand_.nearest - kStep) return false;
  errand_.nearest = distance;
  return true;
}

bool Errands::IsOnHisWay() const {
  constexpr double kSlip = 1;
  return IsFollowed() || (player_.IsMoving() && engine::Time::Now() < errand_.lastStep + kSlip);
}

bool Errands::IsFollowed() const {
  constexpr float kSameWay = 0.7f;
  const engine::Visual* pad = player_.TargetGuideArrowRenderer();
  if ((!errand_.place && !pad) || !player_.IsGettingAhead()) return false;
  const glm::vec3 place = errand_.place ? engine::Area::PlaceFor(*errand_.place) : pad->Owner().Position();
  const glm::vec3 here = player_.Owner().Position();
  glm::vec3 way = engine::NextCorner(here, place) - here;
  way.y = 0;
  return glm::dot(way, player_.Movement()) > kSameWay * glm::length(way);
}

bool Errands::IsSeeingTo(const ResourceProcessor& taker, int itemId) const {
  if (!errand_.place || !IsAboutToDoIt()) return false;
  const bool hasSome = player_.GetInHandItemNumByType(itemId) > 0;
  const bool isFetchingCash = errand_.place->Find<MoneyStack>();
  const engine::SceneObject* place = isFetchingCash ? list_.FindTakerWorthAWay() : errand_.place.Get();
  const ResourceProcessor* station = place ? FindStationAt(*place) : nullptr;
  if (!station) return false;
  return isFetchingCash || errand_.isBringing ? station == &taker && hasSome : station->HandsOut(itemId);
}

int Errands::CountComingFor(const ResourceProcessor& source) const {
  const bool isFetching = errand_.place && !errand_.isBringing && FindStationAt(*errand_.place) == &source;
  return isFetching && IsAboutToDoIt() ? list_.CountFreeHands() : 0;
}

bool Errands::IsAboutToDoIt() const {
  const bool isJustTold = engine::Time::Now() < errand_.began + kTimeToSetOff;
  return engine::Time::Now() < errand_.lastGain + kPause ||
         (isJustTold && PlayerStay::HasSteppedSince(errand_.began - kTimeToSetOff));
}

// Fields of a bar are narrow, and whoever stands behind a shelf still has to go around it: near isn't there.
bool Errands::IsThere() const {
  constexpr float kArmsLength = 1.5f;
  const glm::vec3 player = player_.Owner().Position();
  const auto* area = errand_.place->Find<engine::Area>();
  if (!area) return glm::distance(errand_.place->Position(), player) < kArmsLength;
  const auto* body = player_.Find<engine::Body>();
  return area->GetFootprint().Measure(engine::OnGround(player)).distance < (body ? body->Radius : 0);
}

bool Errands::IsServingThere() const {
  const auto* till = errand_.place ? errand_.place->Find<CashRegister>() : nullptr;
  const auto* counter = errand_.place ? errand_.place->Find<FoodCounter>() : nullptr;
  return (till && till->IsPlayerServing()) || (counter && counter->IsPlayerServing());
}

// A helper may be there first.
bool Errands::HasGoods() const {
  const ResourceProcessor* station =
      errand_.place && !errand_.isBringing ? FindStationAt(*errand_.place) : nullptr;
  return station && station->isAvailableForPick;
}

bool Errands::IsMoreBeingMade() const {
  const auto* machine =
      errand_.isBringing ? nullptr : dynamic_cast<const FoodProcessor*>(FindStationAt(*errand_.place));
  return machine && (machine->IsAtWork() || machine->HasGoods());  // the last piece still has to reach him
}

// He has filled his arms elsewhere meanwhile, and would get nothing there.
bool Errands::HasNoRoomForIt() const {
  const ResourceProcessor* station = FindStationAt(*errand_.place);
  const auto* field = errand_.place->Find<ItemArea>();
  return station && station->HandsOut(field ? field->ItemId() : station->ProduceItemId) &&
         list_.HasFullHands();
}

}  // namespace game
