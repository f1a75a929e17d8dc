#include "game/stage/Offers.h"

#include <algorithm>
#include <ranges>

#include "engine/base/PerRun.h"
#include "engine/scene/Facts.h"
#include "framework/BvDebug.h"
#include "framework/EventCenter.h"
#include "game/save/SavedValue.h"
#include "game/stage/GameJoystick.h"
#include "game/stage/Occupation.h"
#include "game/stage/StageEvents.h"
#include "game/terms/AdOnScreen.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<Offers> registeredOffers;

constexpr double kPeace = 60;
// When something came up by itself for the last time; none so far.
engine::PerRun<std::optional<double>> lastDisturbance;

engine::PerRun<int> shownNum;

double SecondsOfPeace() {
  return engine::Time::Now() - lastDisturbance->value_or(0);
}

bool IsInPeace() {
  return !*lastDisturbance || SecondsOfPeace() >= kPeace;
}

bool IsBreak() {
  return AdOnScreen::IsAnnounced() || AdOnScreen::Is();
}

bool IsPlayerFree() {
  return !IsBreak() && !GameJoystick::IsTakenByGame() && !Occupation::IsAny();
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

// What he was told last while other new things were due, too.
const SavedValue<int> lastNovelty{"LastNovelty"};

// They take turns, from one time that he comes to the next: what is due again and again would keep those
// behind it from ever being told.
const Offer* ChooseNovelty(const Offer& first) {
  std::vector<const Offer*> due = Of(first.moment);
  std::erase_if(due, [&first](const Offer* offer) {
    return offer->manner != Manner::Novelty || offer->order < first.order || !IsDue(*offer);
  });
  if (due.size() < 2) return due.empty() ? nullptr : due.front();
  const auto next = std::ranges::upper_bound(due, lastNovelty(), {}, &Offer::order);
  const Offer* chosen = next == due.end() ? due.front() : *next;
  lastNovelty.Set(chosen->order);
  return chosen;
}

}  // namespace

Offer::Offer(OfferMoment moment, int order, IsDue isDue, Show show, Manner manner)
    : moment(moment), order(order), isDue(isDue), show(show), manner(manner) {
  if (std::ranges::count(Of(moment), order, &Offer::order) != 0) {
    throw std::logic_error(
        engine::Format("two offers are number {0} of {1}", order, engine::EnumText(moment)));
  }
  if (moment == OfferMoment::Purchase && manner != Manner::AtOnce) {
    throw std::logic_error(engine::Format("offer {0} would open a box on whoever plays", order));
  }
  All().push_back(this);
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
  if (IsStillToBeGreeted() && IsPlayerFree()) played_ += engine::Time::Delta();
  if (AdOnScreen::Is() || (isShowing_ && GameJoystick::AutoplayLockMovementConditon())) LeaveInPeace();
}

void Offers::LeaveInPeace() {
  *lastDisturbance = engine::Time::Now();
}

bool Offers::IsStillToBeGreeted() {
  constexpr double kSecondsToBegin = 6;  // longer than the backend's clock is waited for
  const Offers* offers = Instance();
  return offers && offers->played_ < kSecondsToBegin;
}

// ---- one after another

void Offers::Begin(OfferMoment moment) {
  Offers* offers = Instance();
  if (!offers || offers->IsWaiting(moment)) return;
  if (IsGreeting(moment)) offers->played_ = 0;
  if (moment == OfferMoment::Return) lastDisturbance->reset();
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
  const auto isOnHisWay = [=] { return !mayBeSteering && GameJoystick::IsHeld(); };
  float free = 0;
  float still = isOnHisWay() ? 0 : kSecondsAfterSteering;
  while (!IsPlayerFree() || free < seconds || still < kSecondsAfterSteering) {
    if (IsBreak()) seconds = std::max(seconds, kSecondsAfterBreak);
    co_await engine::NextFrame();
    free = IsPlayerFree() ? free + engine::Time::Delta() : 0;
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
  bool isGreeted = false;  // he has come, and hears all that there is to tell in one go
  const Offer* novelty = nullptr;
  for (const Offer* offer : Of(moment)) {
    const bool isSeen = moment != OfferMoment::Hidden;
    const bool mayBeSteering = IsGreeting(moment) && IsStillToBeGreeted();
    if (isSeen) co_await UntilPlayerIsFree(std::exchange(secondsToSee, 0), mayBeSteering);
    const bool isBox = isSeen && offer->manner != Manner::AtOnce;
    if (isBox && !(IsStillToBeGreeted() && (isGreeted || IsInPeace()))) continue;
    if (offer->manner == Manner::Novelty && !novelty) novelty = ChooseNovelty(*offer);
    if ((offer->manner == Manner::Novelty && offer != novelty) || !IsDue(*offer)) continue;
    if (isBox) ++*shownNum;
    const std::optional<double> lastBefore = *lastDisturbance;
    co_await SeeThrough(moment, offer->show);
    const bool heldHimUp = isBox || *lastDisturbance != lastBefore;  // as the money for a new store does
    if (heldHimUp && IsGreeting(moment)) {
      isGreeted = true;
      played_ = 0;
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
