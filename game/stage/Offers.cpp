#include "game/stage/Offers.h"

#include <algorithm>
#include <ranges>

#include "engine/base/PerRun.h"
#include "engine/scene/Facts.h"
#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/Occupation.h"
#include "game/stage/StageEvents.h"
#include "game/terms/AdOnScreen.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<Offers> registeredOffers;

constexpr double kPeace = 60;
constexpr double kPatience = 120;
// When something came up by itself for the last time; none so far.
engine::PerRun<std::optional<double>> lastDisturbance;

engine::PerRun<int> shownNum;

double SecondsOfPeace() {
  return engine::Time::Now() - lastDisturbance->value_or(0);
}

std::vector<const Offer*>& All() {
  static std::vector<const Offer*> offers;
  return offers;
}

std::vector<const Offer*> Of(OfferMoment moment) {
  std::vector<const Offer*> offers;
  std::ranges::copy_if(All(), std::back_inserter(offers),
                       [&](const Offer* offer) { return offer->moment == moment; });
  std::ranges::sort(offers, {}, &Offer::order);
  return offers;
}

bool IsGreeting(OfferMoment moment) {
  return moment == OfferMoment::Arrival || moment == OfferMoment::Return;
}

bool IsDue(const Offer& offer) {
  try {
    return offer.isDue();
  } catch (const std::exception& failure) {
    framework::BvDebug::LogErrorFormat("Offers", "{0}: {1}", offer.order, failure.what());
    return false;
  }
}

}  // namespace

Offer::Offer(OfferMoment moment, int order, IsDue isDue, Show show, Manner manner)
    : moment(moment), order(order), isDue(isDue), show(show), manner(manner) {
  if (std::ranges::count(Of(moment), order, &Offer::order) != 0) {
    throw std::logic_error(
        engine::Format("two offers are number {0} of {1}", order, engine::EnumText(moment)));
  }
  All().push_back(this);
}

Offer::Offer(OfferMoment moment, int order, IsDue isDue, Show show, Show instead)
    : Offer(moment, order, isDue, show) {
  this->instead = instead;
}

void Offers::OnCreated() {
  MonoInstance::OnCreated();
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &Offers::Stop>(this);
  EventCenter::RegisterEvent<StartLoadingMapAssetEvent, &Offers::Stop>(this);
  EventCenter::RegisterEvent<OnNonAdMultiTaskInEvent>({this, [] { Begin(OfferMoment::Return); }});
  engine::Facts::Add("peace", *this, [] { return engine::Format("{0:F1}", SecondsOfPeace()); });
  engine::Facts::Add("offers", *this, [] { return std::to_string(*shownNum); });
}

// ---- the player's peace

void Offers::OnUpdate() {
  if (GameJoystick::IsHeld()) {
    lastSteering_ = engine::Time::Now();
    steered_ += engine::Time::Delta();
  }
  if (AdOnScreen::Is() || (isShowing_ && GameJoystick::AutoplayLockMovementConditon())) LeaveInPeace();
}

void Offers::LeaveInPeace() {
  *lastDisturbance = engine::Time::Now();
}

bool Offers::IsInPeace() {
  return !*lastDisturbance || SecondsOfPeace() >= kPeace;
}

// Whoever has just come hasn't begun with anything yet, though his thumb may be down. Later it would only be
// in his way, and after a film on the way here it has to wait.
bool Offers::IsStillToBeGreeted(OfferMoment moment) const {
  constexpr double kSecondsToBegin = 6;  // longer than the backend's clock is waited for
  return IsGreeting(moment) && steered_ < kSecondsToBegin && !Occupation::IsAnyForBoxes();
}

// Whoever has only stopped to look around, or to watch a car come, is in the middle of his game. Whoever
// waits for goods or customers is at work, unless he has put the game down there.
bool Offers::IsPlayerAtRest(OfferMoment moment) const {
  constexpr double kSecondsToGreet = 4;
  constexpr double kSeconds = 30;
  constexpr double kSecondsAtWork = 60;
  if (!lastSteering_ || IsStillToBeGreeted(moment)) return true;
  const double still = engine::Time::Now() - *lastSteering_;
  return still >= kSecondsAtWork ||
         (still >= (IsGreeting(moment) ? kSecondsToGreet : kSeconds) && !Occupation::IsAnyForBoxes());
}

// Where films come one after another there is no such time, and he would never hear of it.
engine::FrameTask Offers::UntilNobodyMinds(OfferMoment moment, bool isGreeted, double latest) {
  const auto isTime = [=, this] {
    return engine::Time::Now() >= latest || ((isGreeted || IsInPeace()) && IsPlayerAtRest(moment));
  };
  while (!isTime()) {
    co_await engine::Until(isTime);
    co_await UntilPlayerIsFree();  // a film may come while he isn't
  }
}

// ---- one after another

void Offers::Begin(OfferMoment moment) {
  Offers* offers = Instance();
  if (!offers || offers->IsWaiting(moment)) return;
  if (IsGreeting(moment)) {
    offers->lastSteering_.reset();
    offers->steered_ = 0;
  }
  offers->moments_.push_back(moment);
  if (!offers->running_) offers->StartTask(offers->running_, offers->Run());
}

// The first one is under way, and may have asked already what has only now become due.
bool Offers::IsWaiting(OfferMoment moment) const {
  return std::ranges::count(moments_ | std::views::drop(1), moment) > 0;
}

bool Offers::IsShowing(OfferMoment moment) {
  const Offers* offers = Instance();
  return offers && std::ranges::find(offers->moments_, moment) != offers->moments_.end();
}

// Whoever only sets his thumb down anew is still on his way.
engine::FrameTask Offers::UntilPlayerIsFree(float seconds, bool mayBeSteering) {
  constexpr float kSecondsAfterBreak = 5;
  constexpr float kSecondsAfterSteering = 0.5f;
  const auto isBreak = [] { return AdOnScreen::IsAnnounced() || AdOnScreen::Is(); };
  const auto isFree = [=] { return !isBreak() && !GameJoystick::IsTakenByGame() && !Occupation::IsAny(); };
  const auto isOnHisWay = [=] { return !mayBeSteering && GameJoystick::IsHeld(); };
  float free = 0;
  float still = isOnHisWay() ? 0 : kSecondsAfterSteering;
  while (!isFree() || free < seconds || still < kSecondsAfterSteering) {
    if (isBreak()) seconds = std::max(seconds, kSecondsAfterBreak);
    co_await engine::NextFrame();
    free = isFree() ? free + engine::Time::Delta() : 0;
    still = isOnHisWay() ? 0 : still + engine::Time::Delta();
  }
}

engine::FrameTask Offers::Run() {
  co_await engine::NextFrame();
  while (!moments_.empty()) {
    co_await ShowAll(moments_.front());
    moments_.pop_front();
  }
}

engine::FrameTask Offers::ShowAll(OfferMoment moment) {
  // What he has just bought comes out of the ground, and the view may ride on to what comes next.
  float secondsToSee = moment == OfferMoment::Purchase ? 1.5f : 0;
  bool isGreeted = false;  // he has come back, and hears all that there is to tell in one go
  const double latest = engine::Time::Now() + kPatience;
  for (const Offer* offer : Of(moment)) {
    const bool isSeen = moment != OfferMoment::Hidden;
    if (isSeen) co_await UntilPlayerIsFree(std::exchange(secondsToSee, 0), IsStillToBeGreeted(moment));
    if (!IsDue(*offer)) continue;
    const bool isBox = isSeen && offer->manner == Manner::Box;
    if (isBox) {
      co_await UntilNobodyMinds(moment, isGreeted, latest);
      if (!IsDue(*offer)) continue;  // he may have found it himself meanwhile
    }
    const bool isInHisWay = isBox && !IsPlayerAtRest(moment);
    if (isInHisWay && !offer->instead) continue;
    if (isBox && !isInHisWay) ++*shownNum;
    const std::optional<double> lastBefore = *lastDisturbance;
    co_await SeeThrough(moment, isInHisWay ? offer->instead : offer->show);
    const bool heldHimUp = isBox || *lastDisturbance != lastBefore;  // as the money for a new store does
    if (heldHimUp && IsGreeting(moment)) {
      isGreeted = true;
      steered_ = 0;
    }
    if (moment == OfferMoment::Purchase) co_return;
  }
}

engine::FrameTask Offers::SeeThrough(OfferMoment moment, Offer::Show show) {
  engine::TaskHandle shown;  // a task of its own, so that its failure is its own
  isShowing_ = moment != OfferMoment::Hidden;
  StartTask(shown, show());
  if (shown) co_await engine::Until([&shown] { return !shown; });
  isShowing_ = false;
}

void Offers::Stop() {
  StopAllTasks();
  moments_.clear();
  isShowing_ = false;
}

}  // namespace game
