/*
 * Keeps one full-screen advertisement loaded and reports to AdsHelper how each show went. Load
 * leads to OnLoaded, which plans either a check or another try; Show leads to OnHidden or
 * OnFailedToDisplay, and both load the next one. One timer, next_, drives all this: whatever is
 * planned replaces the step before it, so at most one is pending.
 */
#include "game/ads/MaxSdkUnit.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "framework/GlobalContext.h"
#include "framework/SceneObjectApi.h"
#include "game/ads/OnMainThread.h"

namespace game {
namespace {

using engine::Callback;
using platform::AdError;
using platform::AdFormat;
using platform::AdValue;
using platform::FullScreenAdHandle;

constexpr float kFirstCheck = 600;
constexpr float kNextCheck = 150;

}  // namespace

void MaxSdkUnit::Start(const std::string& adUnitId) {
  adUnitId_ = adUnitId;
  Load();
}

double MaxSdkUnit::WaitTime() const {
  return engine::Clock::RealSeconds() - readyTime_;
}

void MaxSdkUnit::Next(void (MaxSdkUnit::*step)(), float seconds) {
  const Callback<> callback(this, [this, step] { (this->*step)(); });
  // Without this, an old check could start a second load beside a planned retry.
  engine::Component::StopTask(next_);
  next_ = framework::SceneObjectApi::DelayCallback(framework::GlobalContext::Instance(), seconds,
                                                   [callback] { callback(); });
}

// ---- one is always there, or on its way

void MaxSdkUnit::Load() {
  // Dropped first, so that IsReady is false until the new one has come.
  ad_.reset();
  loadTime_ = engine::Clock::RealSeconds();
  Next(&MaxSdkUnit::CheckAvailability, kFirstCheck);  // the network may never answer
  platform::MobileAds::Load(
      reports_.format, adUnitId_,
      OnMainThread(Callback<const FullScreenAdHandle&, const AdError&>::To<&MaxSdkUnit::OnLoaded>(this)));
}

void MaxSdkUnit::OnLoaded(const FullScreenAdHandle& ad, const AdError& /*error*/) {
  constexpr int kMostDoublings = 6;  // 2, 4 ... 64 s
  ad_ = ad;
  if (ad) {
    readyTime_ = engine::Clock::RealSeconds();
    retryAttempt_ = 0;
    // Takes the place of the check that Load planned, and counts from now.
    return Next(&MaxSdkUnit::CheckAvailability, kFirstCheck);
  }
  // The count grows before the shift: the first failure waits 1 << 1 = 2 seconds, the sixth 1 << 6
  // = 64, and so does each later one until a success sets it back to 0.
  retryAttempt_ = std::min(retryAttempt_ + 1, kMostDoublings);
  Next(&MaxSdkUnit::Load, static_cast<float>(1 << retryAttempt_));
}

// Nobody tells when one has become too old.
void MaxSdkUnit::CheckAvailability() {
  IsReady() ? Next(&MaxSdkUnit::CheckAvailability, kNextCheck) : Load();
}

// ---- it is shown

void MaxSdkUnit::Show() {
  if (!IsReady()) return OnFailedToDisplay({.message = "There is no advertisement."});
  networkName_ = ad_->Response().adapterClassName;
  // Keeps the last show's earnings out of this one's reports. It stays 0 in a report that goes out
  // before the paid notice.
  revenue_ = 0;
  ad_->Show({.opened = OnMainThread(Callback<>::To<&MaxSdkUnit::OnDisplayed>(this)),
             .earned = OnMainThread(Callback<>::To<&MaxSdkUnit::OnRewarded>(this)),
             .closed = OnMainThread(Callback<>::To<&MaxSdkUnit::OnHidden>(this)),
             .failed = OnMainThread(Callback<const AdError&>::To<&MaxSdkUnit::OnFailedToDisplay>(this)),
             .paid = OnMainThread(Callback<const AdValue&>::To<&MaxSdkUnit::OnRevenuePaid>(this))});
}

void MaxSdkUnit::OnDisplayed() {
  // Success is reported by OnRewarded instead.
  if (reports_.format == AdFormat::Rewarded) return;  // that one has to be watched
  (AdsHelper::Instance().*reports_.succeed)(revenue_, networkName_);
  // One on the screen may no longer count as ready, and a check would then load anew and drop its
  // handle; so the check is put off.
  Next(&MaxSdkUnit::CheckAvailability, kFirstCheck);
}

void MaxSdkUnit::OnRewarded() {
  (AdsHelper::Instance().*reports_.succeed)(revenue_, networkName_);
}

void MaxSdkUnit::OnRevenuePaid(const AdValue& value) {
  revenue_ = static_cast<double>(value.micros) / 1e6;
}

void MaxSdkUnit::OnHidden() {
  (AdsHelper::Instance().*reports_.close)();
  Load();
}

void MaxSdkUnit::OnFailedToDisplay(const AdError& error) {
  (AdsHelper::Instance().*reports_.fail)(revenue_, error.message, error.code, networkName_);
  // Also reached when Show finds nothing ready. The load then starts at once, in place of a
  // planned retry.
  Load();
}

}  // namespace game
