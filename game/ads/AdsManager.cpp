#include "game/ads/AdsManager.h"

#include <algorithm>

#include "engine/base/Clock.h"
#include "engine/base/Device.h"
#include "engine/net/Reachability.h"
#include "engine/picture/Display.h"
#include "engine/scene/Facts.h"
#include "engine/scene/World.h"
#include "engine/sound/SoundSource.h"
#include "framework/AlertViewHelper.h"
#include "framework/FlightHelper.h"
#include "framework/SceneObjectApi.h"
#include "game/ads/AdConfigTable.h"
#include "game/ads/AdNetworkMediationInitializer.h"
#include "game/ads/AdProperties.h"
#include "game/ads/AdTimer.h"
#include "game/ads/AdmobAdNetworkMediation.h"
#include "game/ads/AdsEvents.h"
#include "game/ads/AppOpenAdsManager.h"
#include "game/ads/MaxAdNetworkMediation.h"
#include "game/popups/PopupEvents.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveEvents.h"
#include "game/save/SaveTogether.h"
#include "game/services/Localytics.h"
#include "game/services/PerUserSLED.h"
#include "game/services/SessionEvents.h"
#include "game/stage/CleanReloadManager.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/tables/SledDevicesTable.h"
#include "game/terms/AdOnScreen.h"
#include "game/terms/WeakDevice.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/wallet/Wallet.h"
#include "platform/ads/MobileAds.h"

namespace game {
namespace {

using framework::EventCenter;
using framework::GlobalContext;
using framework::SceneObjectApi;
namespace Saved = PlayerPrefsProperties;

const AdOnScreen tellsOfAds([] { return AdsManager::Instance().IsPlayingAd(); },
                            &AppOpenAdsManager::IsShowingAd,
                            [] { return AdTimer::Instance() && AdTimer::Instance()->IsShowingAds(); });

double Now() {
  return engine::Clock::RealSeconds();
}

bool CheckIfLED() {
  if (PerUserSLED::bActive()) return true;
  if (!EnableFeatureTable::EnableDeviceSegmentation() || EnableFeatureTable::EnableRvInSLED()) return false;
  const int memory = engine::Device::Current().memorySize;
  if (SledDevicesTable::Instance().IsListed(memory)) return true;
  if (memory <= GameConfigTable::LEDCheckMemorySize()) return true;
  const std::string& graphics = engine::Display::Current().version;
  return graphics.find("OpenGL ES 2.") != std::string::npos ||
         graphics.find("OpenGL ES 1.") != std::string::npos;
}

bool IsOffline() {
  return !engine::IsOnline();
}

const AdNetworkMediationInitializer& Choice() {
  return AdNetworkMediationInitializer::Instance();
}

}  // namespace

void AdsManager::Initialize() {
  EventCenter::RegisterEvent<framework::OnFlightUpdateEvent, &AdsManager::OnFlightUpdate>(this);
  EventCenter::RegisterEvent<OnLoadingScreenHidden, &AdsManager::OnLoadingEnd>(this);
  EventCenter::RegisterEvent<OnChangeMapEvent, &AdsManager::OnChangeMap>(this);
  EventCenter::RegisterEvent<OnShowFirstPopupEvent, &AdsManager::PauseInterstitial>(this);
  EventCenter::RegisterEvent<OnShowPopUpWithoutLockMovementEvent, &AdsManager::PauseInterstitial>(this);
  EventCenter::RegisterEvent<OnHideAllPopUpsEvent, &AdsManager::ResumeInterstitial>(this);
  EventCenter::RegisterEvent<OnCloseRateMeEvent, &AdsManager::OnCloseRateMe>(this);
  EventCenter::RegisterEvent<NoAdsEvent>({this, [this](NoAdsEvent&) { OnPurchase(); }});
  EventCenter::RegisterEvent<OnBoughtIapEvent>({this, [this](OnBoughtIapEvent&) { OnPurchase(); }});
  EventCenter::RegisterEvent<OnUpdateRvToggle, &AdsManager::OnRvToggle>(this);
  EventCenter::RegisterEvent<OnSessionPauseEvent, &AdsManager::OnSessionPause>(this);
  engine::Facts::Add("films", *this, [] { return std::to_string(platform::MobileAds::CountShown()); });
  engine::Facts::Add("tickets", *this,
                     [] { return std::to_string(Wallet::Of(CurrencyType::RvTicket).Amount()); });
  RefreshLEDState();
  multiTaskOutStartTime = playGameStartTime = Now();
  pace_.Init();
}

// ---- who sees any

void AdsManager::RefreshLEDState() {
  WeakDevice::Set(CheckIfLED());
  Localytics::RefreshSledCustomDimensions();
}
// The tables read the new configuration in the same moment, some of them after this.
void AdsManager::OnFlightUpdate() {
  SceneObjectApi::DelayFrame(GlobalContext::Instance(), 1, [] { Instance().RefreshLEDState(); });
}
void AdsManager::DebugToggleLed() {
  WeakDevice::Set(!IsLED());
}
bool AdsManager::IsLED() const {
  return WeakDevice::Is();
}
bool AdsManager::HasNoAdsOrLED() const {
  return Saved::HasNoAds() || IsLED();
}
bool AdsManager::HasIapOrLED() const {
  return Saved::HasIap() || IsLED();
}
bool AdsManager::RvToggleOffOrLED() const {
  return !Saved::EnableRvAd() || IsLED();
}
bool AdsManager::HasAtmRv() const {
  return !IsLED() && (!Saved::HasNoAds() || Saved::EnableRvAd());
}

bool AdsManager::IsAvailable(AdType type) const {
  const AdMediation* mediation = Choice().IsInit() ? Choice().Mediation() : nullptr;
  return mediation && mediation->IsAdOfAdTypeAvailable(type);
}
bool AdsManager::IsRewardedVideoAvailable() const {
  return !RvToggleOffOrLED() && IsAvailable(AdType::RewardedVideo);
}
bool AdsManager::HasVideoOrTicket() const {
  return IsRewardedVideoAvailable() || SaveDataManager::Instance().CurrentRvTicket() > 0;
}
bool AdsManager::IsRewardAdWithAudioAvailable() const {
  return !IsLED() && IsAvailable(AdType::RewardedVideo);
}
bool AdsManager::IsIntAvailable() const {
  return IsAvailable(AdType::Interstitial);
}

bool AdsManager::IsAdConditionMet() const {
  if (IsLED() || pace_.IsPaused() || SceneLoader::IsOverworld()) return false;
  const std::vector<std::string>& owned = SaveDataManager::Instance().PlayerPropertiesSaveData();
  return std::ranges::count(owned, AdConfigTable::IntUnlockPlot()) > 0 && pace_.IsDue();
}

// ---- videos

bool AdsManager::TakesTicket(VideoButton button) const {
  if (!Wallet::Of(CurrencyType::RvTicket).Has(1)) return false;
  const bool hasOwnButton =
      button == VideoButton::AmongOthers && EnableFeatureTable::EnableRvOrSkipitOpportunities();
  return !hasOwnButton || !IsRewardedVideoAvailable();
}

// In the same save as what it pays for.
void AdsManager::TakeTicket(const engine::Callback<bool>& callback) {
  SaveTogether([&] { callback(Wallet::Of(CurrencyType::RvTicket).TrySpend(1, true)); });
  OnRewardedVideoEnd();
}

void AdsManager::ShowRewardedVideoAd(const std::string& source, const std::string&, const std::string&,
                                     engine::Callback<bool> callback, VideoButton button) {
  if (TakesTicket(button)) return TakeTicket(callback);
  if (isDebugSkipRv_) {
    callback(true);
    return OnRewardedVideoEnd();
  }
  if (IsOffline()) return TellOffline(callback);
  if (!IsAvailable(AdType::RewardedVideo)) return callback(false);
  Play(AdType::RewardedVideo, source, {this, [this, callback](bool isEarned) {
                                         callback(isEarned);
                                         OnRewardedVideoEnd();
                                       }});
}

void AdsManager::OnRewardedVideoEnd() {
  CheckCleanReload(playGameStartTime, AdConfigTable::CleanReloadPlayGameYMinute());
  pace_.Reset(ResetIntIntervalType::RV, Now() - multiTaskOutStartTime);
  EventCenter::PostEvent<OnShowRvEvent>();
}

void AdsManager::TellOffline(const engine::Callback<bool>& callback) {
  using Texts = LocalizationHelperBase;
  framework::AlertViewHelper::Instance().ShowAlertView(Texts::GetText("AppName"),
                                                       Texts::GetText("NetworkDisconnected"),
                                                       Texts::GetText("Ok"), [callback] { callback(false); });
}

// ---- those that interrupt

void AdsManager::ShowInterstitialAd(const std::string& source, InterstitialType,
                                    engine::Callback<bool> callback) {
  if (Saved::HasNoAds()) return callback(true);
  if (IsLED()) return callback(false);
  if (IsOffline()) return TellOffline(callback);
  if (!IsAdConditionMet() || !IsIntAvailable()) return callback(false);
  Play(AdType::Interstitial, source, {this, [this, callback](bool isShown) {
                                        callback(isShown);
                                        pace_.OnShown();
                                        CheckCleanReload(playGameStartTime,
                                                         AdConfigTable::CleanReloadPlayGameYMinute());
                                      }});
}

// A break that has been announced comes, whatever opens meanwhile.
void AdsManager::PauseInterstitial() {
  const AdTimer* timer = AdTimer::Instance();
  if (!timer || !timer->IsShowingAds()) pace_.Pause();
}

void AdsManager::OnCloseRateMe() {
  pace_.Postpone(AdConfigTable::ShowRateMeAddTimerToInt());
}

// ---- one is shown

void AdsManager::Play(AdType type, const std::string& source, engine::Callback<bool> finish) {
  const AdMediation::Provider provider = Choice().Mediation()->GetAvailableAdOfType(type);
  if (!provider) return finish(false);
  framework::BvDebug::LogFormat("Ads", "{0} for {1}", type, source);
  Stop();
  multiTaskOutStartTime = Now();
  provider->Show(source, {this, [this, finish](const AdProviderResult& result) {
                            GoOn();
                            finish(result.Flag);
                          }});
  if (provider->IsShowing()) SceneObjectApi::BvStartFrameTask(GlobalContext::Instance(), Watch(provider));
}

// Nobody may be left standing before a picture that doesn't come, or has gone without a word: after a moment
// the game goes on, and when even later nothing was heard, the advertisement counts as not shown.
engine::FrameTask AdsManager::Watch(AdMediation::Provider provider) {
  constexpr double kPatience = 3;
  constexpr double kLastHope = 10;
  constexpr float kLongestFrame = 1.0f / 3;  // the player may have left the game, and come back just now
  for (double unseen = 0; provider->IsShowing(); co_await engine::NextFrame()) {
    unseen = provider->IsOnScreen() ? 0 : unseen + std::min(engine::Time::RealDelta(), kLongestFrame);
    if (provider->IsOnScreen() && !isPlayingAd_) Stop();
    if (unseen >= kPatience && isPlayingAd_) GoOn();
    if (unseen >= kLastHope) provider->GiveUp();
  }
}

void AdsManager::Stop() {
  engine::Component::StopTask(endTask_);
  isPlayingAd_ = true;
  standstill_ = Standstill::Hold();
  SetSilent(true);
}

void AdsManager::GoOn() {
  standstill_.reset();
  SetSilent(false);
  SceneObjectApi::BvStartFrameTask(endTask_, GlobalContext::Instance(), EndPlaying());
}

// Whoever hears that the player is back knows by this where he was.
engine::FrameTask AdsManager::EndPlaying() {
  constexpr double kSeconds = 0.1;
  co_await engine::Seconds(kSeconds);
  isPlayingAd_ = false;
}

void AdsManager::SetSilent(bool isSilent) {
  engine::World::Visit<engine::SoundSource>([=](engine::SoundSource& source) { source.OnPause(isSilent); });
}

// ---- the player leaves the game and comes back

void AdsManager::OnSessionPause(OnSessionPauseEvent& event) {
  if (event.isPaused) {
    multiTaskOutStartTime = Now();
    if (!isPlayingAd_) EventCenter::PostEvent<OnNonAdMultiTaskOutEvent>();
    return;
  }
  if (isPlayingAd_) return;
  CheckCleanReload(multiTaskOutStartTime, AdConfigTable::CleanReloadMultitaskOutXMinute());
  const AdTimer* timer = AdTimer::Instance();
  if (timer && !timer->IsIntertitialPaused()) {
    pace_.Reset(ResetIntIntervalType::NewSession, Now() - multiTaskOutStartTime);
  }
  EventCenter::PostEvent<OnNonAdMultiTaskInEvent>();
}

void AdsManager::CheckCleanReload(double since, int minutes) {
  if (!EnableFeatureTable::EnableCleanReload() || (Now() - since) / 60 < minutes) return;
  multiTaskOutStartTime = playGameStartTime = Now();
  engine::Component::StopTask(cleanReloadFrameTask);
  SceneObjectApi::BvStartFrameTask(cleanReloadFrameTask, GlobalContext::Instance(), ReloadCleanly());
}

engine::FrameTask AdsManager::ReloadCleanly() {
  co_await engine::Seconds(1);
  CleanReloadManager::Instance().StartCleanReload();
}

// ---- purchases and choices

// What comes with the opening of the game belongs to the usual mediation, whichever was chosen.
template <class Change>
void AdsManager::ChangeMediations(Change change) {
  if (Choice().CurrentAdNetworkMediation() != AdNetworkMediationType::ADMOB) {
    if (AdMediation* mediation = MaxAdNetworkMediation::Instance()) (mediation->*change)();
  }
  if (AdMediation* mediation = AdmobAdNetworkMediation::Instance()) (mediation->*change)();
}

// The videos that he asks for stay while he wants them.
void AdsManager::RemoveAds() {
  ChangeMediations(Saved::EnableRvAd() ? &AdMediation::RemoveAdsExceptRv : &AdMediation::RemoveAds);
}

void AdsManager::OnPurchase() {
  if (!IsLED() || EnableFeatureTable::BannersEnabledInSLED()) RemoveAds();
}

void AdsManager::OnRvToggle() {
  if (IsLED()) return;
  if (!Saved::EnableRvAd()) return RemoveAds();
  if (AdMediation* mediation = Choice().Mediation()) {
    mediation->ReInitRvAd();
    mediation->InitializeNetwork({AdType::RewardedVideo});  // unless it has been started for others
  }
}

void AdsManager::OnCloudSaveApplied() {
  if (!Saved::HasIap()) return;
  AdNetworkMediationInitializer::Instance().WaitUntilInitialize(
      engine::Callback<>::To<&AdsManager::RemoveAds>(this));
}

// ---- the strip below

bool AdsManager::HasBanner() const {
  return (!IsLED() || EnableFeatureTable::BannersEnabledInSLED()) && Choice().IsInit() &&
         Choice().Mediation();
}

void AdsManager::TryShowBanner() {
  if (HasBanner() && !Saved::HasNoAds()) Choice().Mediation()->ToggleBannerAdVisibility(true);
}

void AdsManager::HideBanner() {
  if (HasBanner()) Choice().Mediation()->ToggleBannerAdVisibility(false);
}

void AdsManager::WaitUntilSdkInitialized(engine::Callback<> callback) {
  const auto wait = [callback] {
    if (AdMediation* mediation = Choice().Mediation()) mediation->WaitUntilInitialized(callback);
  };
  AdNetworkMediationInitializer::Instance().WaitUntilInitialize({this, wait});
}

// ---- for the analytics

std::string AdsManager::GetAdReadyState() const {
  if (IsLED()) return "not met";
  if (Saved::HasIap()) return "exempt";
  return IsAdConditionMet() ? GetAdFillState() : "not met";
}

std::string AdsManager::GetAdFillState() const {
  if (IsLED()) return "not met";
  if (Saved::HasIap()) return "exempt";
  return IsIntAvailable() ? "ready" : "no fill";
}

std::string AdsManager::GetRvReadyState() const {
  if (IsLED()) return "not met";
  return IsRewardedVideoAvailable() ? "ready" : "no fill";
}

std::string AdsManager::GetLoadError(AdType type) const {
  const AdMediation* mediation = Choice().IsInit() ? Choice().Mediation() : nullptr;
  return mediation ? mediation->GetLoadError(type, 0).value_or("N/A") : "N/A";
}

}  // namespace game
