#include "game/stage/Offers.h"

#include <algorithm>
#include <ranges>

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

bool IsDue(const Offer& offer) {
  try {
    return offer.isDue();
  } catch (const std::exception& failure) {
    framework::BvDebug::LogErrorFormat("Offers", "{0}: {1}", offer.order, failure.what());
    return false;
  }
}

}  // namespace

Offer::Offer(OfferMoment moment, int order, IsDue isDue, Show show)
    : moment(moment), order(order), isDue(isDue), show(show) {
  if (std::ranges::count(Of(moment), order, &Offer::order) != 0) {
    throw std::logic_error(engine::Format("two offers are number {0} of {1}", order, engine::EnumText(moment)));
  }
  All().push_back(this);
}

void Offers::OnCreated() {
  MonoInstance::OnCreated();
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &Offers::Stop>(this);
  EventCenter::RegisterEvent<StartLoadingMapAssetEvent, &Offers::Stop>(this);
  EventCenter::RegisterEvent<OnNonAdMultiTaskInEvent>({this, [] { Begin(OfferMoment::Return); }});
}

void Offers::Begin(OfferMoment moment) {
  Offers* offers = Instance();
  if (!offers || offers->IsWaiting(moment)) return;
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

void Offers::WaitUntilUnlockPopupSequence(engine::Callback<> action) {
  Offers* offers = Instance();
  if (!offers) return;
  offers->additional_.push_back(std::move(action));
  if (!offers->running_) offers->StartTask(offers->running_, offers->Run());
}

engine::FrameTask Offers::UntilPlayerIsFree(float seconds) {
  constexpr float kSecondsAfterBreak = 5;
  const auto isBreak = [] { return AdOnScreen::IsAnnounced() || AdOnScreen::Is(); };
  const auto isFree = [=] { return !isBreak() && !GameJoystick::IsTakenByGame() && !Occupation::IsAny(); };
  const auto isSteering = [] { return GameJoystick::Value() != glm::vec2(0); };
  for (float free = 0; !isFree() || free < seconds || isSteering();) {
    if (isBreak()) seconds = std::max(seconds, kSecondsAfterBreak);
    co_await engine::NextFrame();
    free = isFree() ? free + engine::Time::Delta() : 0;
  }
}

engine::FrameTask Offers::Run() {
  co_await engine::NextFrame();
  while (!moments_.empty() || !additional_.empty()) {
    if (moments_.empty()) {
      const engine::Callback<> action = std::move(additional_.front());
      additional_.pop_front();
      action();
    } else {
      co_await ShowAll(moments_.front());
      moments_.pop_front();
    }
  }
}

engine::FrameTask Offers::ShowAll(OfferMoment moment) {
  // What he has just bought comes out of the ground, and the view may ride on to what comes next.
  float secondsToSee = moment == OfferMoment::Purchase ? 1.5f : 0;
  for (const Offer* offer : Of(moment)) {
    if (moment != OfferMoment::Hidden) co_await UntilPlayerIsFree(std::exchange(secondsToSee, 0));
    if (!IsDue(*offer)) continue;
    engine::TaskHandle shown;  // a task of its own, so that its failure is its own
    StartTask(shown, offer->show());
    if (shown) co_await engine::Until([&shown] { return !shown; });
  }
}

void Offers::Stop() {
  StopAllTasks();
  moments_.clear();
}

}  // namespace game
