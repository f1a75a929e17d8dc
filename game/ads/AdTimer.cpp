/*
 * Announces interstitials with a short count-down and then asks AdsManager to show one. A break is
 * tried after enough placed items, every second or so, or on request through
 * ShowInterstitialAdTimer; with the sand timer enabled, a task looks for a chance instead of
 * counting items. These ways all end in Begin, which uses source_ and type_, so both are set
 * before it. Events that get in the way go through StopInterstitial, which may mark the break as
 * paused, and Resume later brings a paused one back.
 */
#include "game/ads/AdTimer.h"

#include "engine/net/Reachability.h"
#include "engine/scene/Facts.h"
#include "framework/EventCenter.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/AdsEvents.h"
#include "game/ads/AdsManager.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupEvents.h"
#include "game/save/SaveEvents.h"
#include "game/stage/Offers.h"
#include "game/stage/StageEvents.h"
#include "game/tables/EnableFeatureTable.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<AdTimer> registeredAdTimer;

constexpr const char* kPlaceItem = "place_item";

// Nothing else plays, and there is one to be had.
bool CanShowNow() {
  const AdsManager& ads = AdsManager::Instance();
  return !ads.IsPlayingAd() && ads.IsIntAvailable() && ads.IsAdConditionMet() && engine::IsOnline();
}

}  // namespace

void AdTimer::OnCreated() {
  using Source = StopIntertitialSource;
  MonoInstance::OnCreated();
  ShowNotice(false);
  engine::Facts::Add("break", *this,
                     [this] { return IsShowingAds() ? adsGreenFillerObject->Text : std::string("none"); });
  EventCenter::RegisterEvent<NoAdsEvent>({this, [this](NoAdsEvent&) { StopInterstitial(Source::NoInt); }});
  EventCenter::RegisterEvent<OnBoughtIapEvent>(
      {this, [this](OnBoughtIapEvent&) { StopInterstitial(Source::NoInt); }});
  EventCenter::RegisterEvent<OnShowFirstPopupEvent, &AdTimer::On<Source::Popup>>(this);
  EventCenter::RegisterEvent<OnShowPopUpWithoutLockMovementEvent, &AdTimer::On<Source::Popup>>(this);
  EventCenter::RegisterEvent<OnShowRvEvent, &AdTimer::On<Source::Rv>>(this);
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &AdTimer::On<Source::Overworld>>(this);
  EventCenter::RegisterEvent<OnChangeMapEvent, &AdTimer::OnChangeMap>(this);
  // The sand timer looks again by itself each second, so it needs neither the item count nor the
  // events that pause and resume a break.
  if (!EnableFeatureTable::EnableSandTimer()) {
    EventCenter::RegisterEvent<OnNonAdMultiTaskOutEvent, &AdTimer::On<Source::Multitask>>(this);
    EventCenter::RegisterEvent<OnHideAllPopUpsEvent, &AdTimer::Resume>(this);
    EventCenter::RegisterEvent<OnNonAdMultiTaskInEvent, &AdTimer::Resume>(this);
    EventCenter::RegisterEvent<OnPlaceObjectEvent, &AdTimer::OnItemPlace>(this);
  } else if (!AdsManager::Instance().HasNoAdsOrLED()) {
    StartTask(sandTimerFrameTask, CheckSandTimer());
  }
}

// ---- what brings one

bool AdTimer::ShowInterstitialAdTimer(const std::string& source, InterstitialType type) {
  return Instance() && Instance()->TryBegin(source, type);
}

bool AdTimer::TryBegin(const std::string& source, InterstitialType type) {
  // This source passes over all the checks below; only a missing instance still stops it.
  const bool isForced = source == "DEBUG";
  // Without the interface nobody could be told.
  const bool isBusy = !IsRunning() || IsShowingAds() || isPaused_ || delayResumeInterstitialFrameTask ||
                      !enableAdTimerShowInterstitialAd;
  if (!isForced && (AdsManager::Instance().HasIapOrLED() || isBusy || !CanShowNow())) return false;
  source_ = source;
  type_ = type;
  // Told before the count-down starts, and matched by OnCommercialBreakHideEvent when it ends or
  // is stopped.
  EventCenter::PostEvent<OnCommercialBreakShowEvent>();
  Begin();
  return true;
}

void AdTimer::OnUpdate() {
  constexpr double kInterval = 1;
  const double now = engine::Time::RealNow();
  // Despite its name, the field holds the time of the last check: after one at 10.0, nothing
  // happens at 10.9, and the next try comes just after 11.
  if (!EnableFeatureTable::UseReducedIntAdFreq() || now - timeSinceLastAdCheck <= kInterval) return;
  // Set before the try, so that a refused one also waits its second.
  timeSinceLastAdCheck = now;
  TryBegin("TIME", InterstitialType::Normal);
}

// Each further one tries again, until a break was shown.
void AdTimer::OnItemPlace() {
  if (++itemCounter >= AdConfigTable::ItemsPlaced()) TryBegin(kPlaceItem, InterstitialType::Normal);
}

engine::FrameTask AdTimer::CheckSandTimer() {
  while (true) {
    co_await engine::Seconds(1);
    // The task keeps running during a break and only passes over its turn, so nobody has to start
    // it again afterwards.
    if (!enableAdTimerShowInterstitialAd || IsShowingAds()) continue;
    if (BasePopup::IsAnyPopupOpened() || !CanShowNow()) continue;
    source_ = "sand_timer";
    type_ = InterstitialType::Normal;
    EventCenter::PostEvent<OnCommercialBreakShowEvent>();
    Begin();
  }
}

// ---- the count-down

void AdTimer::Begin() {
  // Ends a count-down that may still be running, so that two don't write to the same text.
  StopTask(interstitialFrameTask);
  StartTask(interstitialFrameTask, InterstitialCountDownRoutine());
}

engine::FrameTask AdTimer::InterstitialCountDownRoutine() {
  ShowNotice(true);
  // A start of 3 shows 3, 2 and 1 for a second each. With 0 the loop is passed over and the
  // advertisement is asked for at once.
  for (int left = AdConfigTable::InterstitialCountDownStartTime(); left > 0; --left) {
    adsGreenFillerObject->Text = std::to_string(left);
    co_await engine::Seconds(1);
  }
  ShowNotice(false);
  EventCenter::PostEvent<OnCommercialBreakHideEvent>();
  // The source is copied, as source_ may belong to another break by the time the answer comes.
  const auto finish = [this, source = source_](bool isShown) {
    if (isShown) OnResult(source);
  };
  AdsManager::Instance().ShowInterstitialAd(source_, type_, {this, finish});
}

void AdTimer::ShowNotice(bool isShown) {
  adsNotifObject->Alpha = isShown ? 1 : 0;
  adsNotifObject->Owner().SetActive(isShown);
}

void AdTimer::OnResult(const std::string& source) {
  // Only a break that came from placing items, and was really shown, starts the count anew. After
  // a failed one the next item tries again.
  if (source == kPlaceItem) itemCounter = 0;
  EventCenter::PostEvent(OnInterstitialSuccess{.Source = source});
}

// ---- what comes between

void AdTimer::StopInterstitial(StopIntertitialSource source) {
  using Source = StopIntertitialSource;
  // Stops the search for good, as only OnCreated starts that task.
  if (source == Source::NoInt) StopTask(sandTimerFrameTask);
  if (!EnableFeatureTable::EnableSandTimer()) {
    if (source == Source::Popup && IsShowingAds()) return;  // who was told of a break gets it
    // These drop a paused break altogether, so Resume finds nothing to bring back.
    if (source == Source::NoInt || source == Source::Rv) isPaused_ = isDelayed_ = false;
    const bool hasLeft = source == Source::Multitask || source == Source::Overworld;
    // Only a count-down that was visible is kept for later. Without one the flags stay as they
    // are, so an earlier pause isn't lost.
    if (hasLeft && IsShowingAds()) isPaused_ = isDelayed_ = true;
  }
  EventCenter::PostEvent<OnCommercialBreakHideEvent>();
  StopTask(interstitialFrameTask);
  // Someone who leaves 10 seconds into the wait of ResumeLater gets the full 15 seconds again
  // after the next Resume.
  StopTask(delayResumeInterstitialFrameTask);
  ShowNotice(false);
}

void AdTimer::PutOff() {
  AdTimer* timer = Instance();
  if (!timer) return;
  timer->StopInterstitial(StopIntertitialSource::Overworld);
  // Set after the stop, which marks a pause only if a count-down was visible. So a break is due
  // later even if none was running.
  if (!EnableFeatureTable::EnableSandTimer()) timer->isPaused_ = timer->isDelayed_ = true;
}

void AdTimer::OnChangeMap() {
  // A wait that is still running isn't stopped here, but at its end ResumeNow finds isPaused_
  // false and starts nothing.
  isPaused_ = isDelayed_ = false;
}

void AdTimer::CheckIfResumeInterstitialCountDown() {
  if (Instance()) Instance()->Resume();
}

// Whoever has just come back looks around first.
void AdTimer::Resume() {
  if (!isPaused_ || !IsRunning()) return;
  if (!isDelayed_) return ResumeNow();
  // Several events can lead here while the wait is on; the check keeps them from starting it over.
  if (!delayResumeInterstitialFrameTask) StartTask(delayResumeInterstitialFrameTask, ResumeLater());
}

engine::FrameTask AdTimer::ResumeLater() {
  constexpr double kSeconds = 15;
  co_await engine::Seconds(kSeconds);
  // Cleared before ResumeNow, as the pause has now been waited out.
  isDelayed_ = false;
  ResumeNow();
}

// One that isn't due any more is forgotten.
void AdTimer::ResumeNow() {
  // The flag is cleared whatever the other conditions say. A break that does begin keeps the
  // source_ and type_ set last, so one interrupted after placing items still resets itemCounter
  // when shown.
  if (std::exchange(isPaused_, false) && !IsShowingAds() && CanShowNow()) Begin();
}

// ---- when the player is back in the store that he had left meanwhile

namespace {

bool IsBreakPaused() {
  return AdTimer::Instance() && AdTimer::Instance()->IsIntertitialPaused();
}
// Finishes at once, since the wait and the count-down run as tasks of the timer itself.
engine::FrameTask GoOnWithBreak() {
  AdTimer::CheckIfResumeInterstitialCountDown();
  co_return;
}
const Offer breakAtArrival{OfferMoment::Arrival, 150, &IsBreakPaused, &GoOnWithBreak, Manner::AtOnce};

}  // namespace

}  // namespace game
