/*
 * Connects AdsHelper with the MAX SDK: one interstitial unit, one rewarded unit and one banner.
 * Init checks the settings, registers with the helper, passes on the consent and starts the SDK.
 * OnSdkInitialized then starts the enabled units, which load by themselves, and wakes those who
 * wait. The helper may call in before that, so the methods that show or create something look at
 * isSdkInitialized_ first. Notices of the SDK pass through OnMainThread before they touch any
 * state here.
 */
#include "game/ads/MaxSdkAdapter.h"

#include "engine/base/PerRun.h"
#include "framework/ApplicationInfo.h"
#include "framework/CorvexApi.h"
#include "framework/DeviceInfoUtility.h"
#include "framework/FlightHelper.h"
#include "framework/PrivacyHelper.h"
#include "framework/SceneObjectApi.h"
#include "game/ads/OnMainThread.h"
#include "platform/AndroidObject.h"

namespace game {
namespace {

using engine::Callback;
using framework::BvDebug;
using framework::CorvexApi;
using framework::GlobalContext;
using framework::PlatformData;
using platform::AdFormat;
using platform::MobileAds;

constexpr const char* TAG = "MaxSdkAdapter";

// MaxSdkUnit keeps a reference to its reports and not a copy, so these two have to live as long as
// the units do. The member pointers let one class serve both kinds.
constexpr MaxSdkUnit::Reports kInterstitial{.format = AdFormat::Interstitial,
                                            .succeed = &AdsHelper::OnInterstitialSuccess,
                                            .fail = &AdsHelper::OnInterstitialFailed,
                                            .close = &AdsHelper::OnInterstitialClosed};
constexpr MaxSdkUnit::Reports kRewarded{.format = AdFormat::Rewarded,
                                        .succeed = &AdsHelper::OnRewardedVideoSuccess,
                                        .fail = &AdsHelper::OnRewardedVideoFailed,
                                        .close = &AdsHelper::OnRewardedVideoClosed};

// Points at members and not at texts, so that the ids are read from the platform's settings only
// when FindUnit runs.
struct Place {
  const char* name;
  std::string PlatformData::*unit;
  std::string PlatformData::*legacyUnit;  // for devices too old for some of the networks
};
constexpr Place kBannerPlace{"banner", &PlatformData::maxSdkBannerAdUnitId,
                             &PlatformData::maxSdkLegacyBannerAdUnitId};
constexpr Place kInterstitialPlace{"interstitial", &PlatformData::maxSdkInterstitialAdUnitId,
                                   &PlatformData::maxSdkLegacyInterstitialAdUnitId};
constexpr Place kRewardedPlace{"rewarded", &PlatformData::maxSdkRewardedAdUnitId,
                               &PlatformData::maxSdkLegacyRewardedAdUnitId};

// A version equal to the minimum isn't legacy: with "10", a device with 9 is and one with 10
// isn't.
bool IsLegacy() {
  const auto minimum = framework::FlightHelper::GetValue<std::string>(
      AdsHelper::FlightTableName(), "mainWaterfallMinOS", AdsHelper::FlightColumnName(), "10", false);
  try {
    return !framework::DeviceInfoUtility::Instance().IsOsVersionGreaterThanOrEqual(minimum);
  } catch (const platform::AndroidError&) {  // a desktop is never too old
    return false;
  }
}

// Leaves the id in unit and tells whether there is one. A legacy device without a legacy id takes
// the usual one: "" and "b" give "b", while "old" and "" give "old".
bool FindUnit(const Place& place, bool isLegacy, std::string& unit) {
  const PlatformData& ids = GlobalContext::Environment().CurrentPlatform();
  unit = isLegacy ? ids.*place.legacyUnit : "";
  if (unit.empty()) unit = ids.*place.unit;
  if (unit.empty()) {
    BvDebug::LogErrorFormat("MaxSdkAdapter: Can not find the MAX SDK {0} Ad Unit ID! isLegacy={1}",
                            place.name, isLegacy);
  }
  return !unit.empty();
}

engine::PerRun<MaxSdkAdapter> instance;

}  // namespace

MaxSdkAdapter& MaxSdkAdapter::Instance() {
  return *instance;
}

// ---- the start

MaxSdkAdapterBase::MaxSdkAdapterBase() : interstitial_(kInterstitial), rewarded_(kRewarded) {}

void MaxSdkAdapterBase::Init(const Callback<>& onSdkInitializedCallback, AdType enabledAdType) {
  const auto& settings = GlobalContext::Environment();
  if (settings.maxSdkKey.empty()) {
    BvDebug::LogError("MaxSdkAdapter: Can not find the MAX SDK key!");
    return onSdkInitializedCallback();
  }
  const bool isLegacy = IsLegacy();
  // All three ids are needed, even if enabledAdType leaves some kinds out. The check stops at the
  // first that is missing, so only that one is logged. Nothing has been started or registered by
  // then, and Init may be called again with better settings.
  if (!FindUnit(kBannerPlace, isLegacy, bannerAdUnitId_) ||
      !FindUnit(kInterstitialPlace, isLegacy, interstitialAdUnitId_) ||
      !FindUnit(kRewardedPlace, isLegacy, rewardedAdUnitId_)) {
    return onSdkInitializedCallback();
  }
  AdsHelper::Instance().SetAdNetwork(this);
  // Consent and user id are told before the SDK starts, so that it has them from its first request
  // on.
  if (!settings.enableCmpHelper) {  // else the form has the say
    framework::PrivacyHelper::Instance().IsOptOut() ? OptOut() : OptIn();
    SetDoNotSell(false);
  }
  enabledAdType_ = enabledAdType;
  // Joins those who already wait, and is called after them.
  onSdkInitializedCallback_ += onSdkInitializedCallback;
  MobileAds::TellNetwork("Max.UserId", framework::ApplicationInfo::Udid());
  BvDebug::Debug(TAG, "MaxSdkAdapter: Start init MAX SDK...");
  MobileAds::Initialize(
      OnMainThread(Callback<const Adapters&>::To<&MaxSdkAdapterBase::OnSdkInitialized>(this)));
}

// The list is emptied as it is taken, so each callback runs once. They run a frame later, when
// this method is done: after a success they find isSdkInitialized_ set and the loads under way.
void MaxSdkAdapterBase::OnSdkInitialized(const Adapters& adapters) {
  // Whoever waits goes on, with or without advertisements.
  framework::SceneObjectApi::DelayFrame(
      GlobalContext::Instance(), 1,
      [callbacks = std::exchange(onSdkInitializedCallback_, {})] { callbacks.Notify(); });
  if (!adapters) return BvDebug::LogError(TAG, "The MAX SDK can't be started");
  BvDebug::Debug(TAG, "MAX SDK Initialized");
  isSdkInitialized_ = true;
  // The kinds are bits: Init with Interstitial gives 1 & 1 here and 1 & 2 = 0 below, so the
  // rewarded unit is never started and never ready.
  if (enabledAdType_ & Interstitial) interstitial_.Start(interstitialAdUnitId_);
  if (enabledAdType_ & Rewarded) rewarded_.Start(rewardedAdUnitId_);
  CorvexApi::Instance().SetAdTimes([self = engine::Ref(this)](CorvexApi::AdKind kind) {
    // The function stays with CorvexApi and may outlive the adapter, hence the weak reference and
    // the default times.
    if (!self) return CorvexApi::AdTimes();
    const MaxSdkUnit& unit = kind == CorvexApi::AdKind::Interstitial ? self->interstitial_ : self->rewarded_;
    return CorvexApi::AdTimes{.fill = unit.FillTime(), .wait = unit.WaitTime()};
  });
}

void MaxSdkAdapterBase::WaitUntilSdkInitialized(const Callback<>& callback) {
  // Calls back before it returns if the SDK runs already, so a caller must be ready for that.
  if (isSdkInitialized_) return callback();
  onSdkInitializedCallback_ += callback;
}

// ---- what the player allows

void MaxSdkAdapterBase::OptIn() {
  MobileAds::TellNetwork("Max.HasUserConsent", "true");
}
void MaxSdkAdapterBase::OptOut() {
  MobileAds::TellNetwork("Max.HasUserConsent", "false");
}
bool MaxSdkAdapterBase::HasUserConsent() const {
  // The consent isn't stored here but read back from what the network was told. Any text other
  // than "true" counts as a refusal.
  return MobileAds::GetTold("Max.HasUserConsent") == "true";
}
void MaxSdkAdapterBase::SetDoNotSell(bool doNotSell) {
  MobileAds::TellNetwork("Max.DoNotSell", doNotSell ? "true" : "false");
}

// ---- what covers the screen

void MaxSdkAdapterBase::ShowInterstitialAd() {
  if (!isSdkInitialized_) return BvDebug::LogError(TAG, "ShowInterstitialAd: IsSdkInitialized=false");
  interstitial_.Show();
}

void MaxSdkAdapterBase::ShowRewardedVideoAd() {
  if (!isSdkInitialized_) return BvDebug::LogError(TAG, "ShowRewardedVideoAd: IsSdkInitialized=false");
  rewarded_.Show();
}

// ---- the banner

void MaxSdkAdapterBase::CreateBannerAd(Edge position) {
  if (!isSdkInitialized_ || !(enabledAdType_ & Banner)) return;
  // Told before the view is made and loaded, since the position isn't given to the view itself.
  MobileAds::TellNetwork("Max.BannerPosition", position == Edge::Top ? "top_center" : "bottom_center");
  // An earlier banner is destroyed by this assignment, once the new one exists.
  banner_ = std::make_unique<platform::BannerView>(bannerAdUnitId_);
  using Base = MaxSdkAdapterBase;
  // Set before the load, so that no notice can be missed.
  banner_->SetNotices(
      {.loaded = OnMainThread(Callback<>::To<&Base::OnBannerAdLoadedEvent>(this)),
       .failed = OnMainThread(Callback<const platform::AdError&>::To<&Base::OnBannerAdFailedEvent>(this)),
       .paid =
           OnMainThread(Callback<const platform::AdValue&>::To<&Base::OnBannerAdRevenuePaidEvent>(this))});
  banner_->Load();
}

void MaxSdkAdapterBase::SetBannerBackgroundColor(const engine::Color& color) {
  MobileAds::TellNetwork("Max.BannerBackgroundColor", color.ToText());
}

void MaxSdkAdapterBase::SetBannerAdVisible(bool isVisible) {
  if (banner_) isVisible ? banner_->Show() : banner_->Hide();
}

// He may have gone on to where none is wanted.
void MaxSdkAdapterBase::OnBannerAdLoadedEvent() {
  // Runs after every load, also when a new advertisement replaces the last one, so a hidden banner
  // stays hidden.
  SetBannerAdVisible(AdsHelper::Instance().IsShowingBanner());
}

void MaxSdkAdapterBase::OnBannerAdFailedEvent(const platform::AdError& error) {
  BvDebug::LogWarning(TAG, "OnBannerAdFailedEvent: " + error.message);
  AdsHelper::Instance().OnBannerFailed();
}

void MaxSdkAdapterBase::OnBannerAdRevenuePaidEvent(const platform::AdValue& value) {
  // The notice may have been on its way while DestroyBannerAd dropped the view, whose response is
  // needed below.
  if (!banner_) return;
  // Micros are millionths: 1500 are reported as 0.0015.
  AdsHelper::Instance().OnBannerSuccess(static_cast<double>(value.micros) / 1e6,
                                        banner_->Response().adapterClassName);
}

}  // namespace game
