#pragma once

#include <string>

#include "engine/base/Callback.h"
#include "engine/scene/FrameTask.h"
#include "framework/Singleton.h"
#include "game/ads/AdMediation.h"
#include "game/ads/InterstitialPace.h"
#include "game/ads/Standstill.h"
#include "game/ads/VideoButton.h"
#include "game/terms/InterstitialType.h"

namespace game {

struct OnSessionPauseEvent;

// The only way to an advertisement, and whoever decides when the game shows one by itself. While one is seen
// the game stands still and is silent.
class AdsManager : public framework::Singleton<AdsManager> {
 public:
  // The device is a weak one: no animations that can be done without, no advertisements.
  bool IsLED() const;
  // Finds it out anew, from the device and the configuration.
  void RefreshLEDState();
  // The player has paid for a game without advertisements, or his device can't show them.
  bool HasNoAdsOrLED() const;
  // The same for any purchase: who has paid for something isn't interrupted any more.
  bool HasIapOrLED() const;

  // ---- videos that the player watches for a reward
  // He doesn't want to be offered any, or his device can't show them.
  bool RvToggleOffOrLED() const;
  // The cash machines have something for him.
  bool HasAtmRv() const;
  bool IsRewardedVideoAvailable() const;
  bool HasVideoOrTicket() const;
  bool IsRewardAdWithAudioAvailable() const;
  // Who asks for a video pays with a ticket instead while he has one. Where a ticket has a button of its own
  // beside that he doesn't, unless there is no video.
  bool TakesTicket(VideoButton button = VideoButton::Alone) const;
  // A video for a reward, or a ticket. Answers once whether he has earned the reward, within the call where
  // there is nothing to watch.
  void ShowRewardedVideoAd(const std::string& source, const std::string& itemType, const std::string& itemId,
                           engine::Callback<bool> callback, VideoButton button = VideoButton::Alone);
  // Why the last one came to nothing.
  const std::string& ErrorLogString() const { return errorLogString_; }

  // ---- those that interrupt him
  bool IsIntAvailable() const;
  // He has got far enough into the game, and the last one is long ago.
  bool IsAdConditionMet() const;
  int NextAdRemainTime() const { return pace_.RemainTime(); }
  // Answers once whether it was shown, or needn't be.
  void ShowInterstitialAd(const std::string& source, InterstitialType type, engine::Callback<bool> callback);
  void InitInterstitialInterval() { pace_.Init(); }
  void PauseInterstitial();
  void ResumeInterstitial() { pace_.Resume(); }
  // One of both kinds fills the screen.
  bool IsPlayingAd() const { return isPlayingAd_; }

  void HideBanner();
  void TryShowBanner();
  // Calls back once advertisements can be had.
  void WaitUntilSdkInitialized(engine::Callback<> callback);
  // The player may have bought the game free of them on another device.
  void OnCloudSaveApplied();

  // ---- for the analytics: "ready", "no fill", "not met", or "exempt" for who has paid
  std::string GetAdReadyState() const;
  std::string GetAdFillState() const;
  std::string GetRvReadyState() const;
  std::string GetAdLoadErrorString() const { return GetLoadError(AdType::Interstitial); }
  std::string GetRvLoadFailString() const { return GetLoadError(AdType::RewardedVideo); }

  // ---- for debugging
  // Videos are granted without being shown.
  void DebugSkipRvAd(bool isSkipped) { isDebugSkipRv_ = isSkipped; }
  void DebugToggleLed();
  void Debug_SetCommercialBreakReady() { pace_.MakeDue(); }

 private:
  void Initialize() override;

  bool IsAvailable(AdType type) const;
  std::string GetLoadError(AdType type) const;
  bool HasBanner() const;

  void Play(AdType type, const std::string& source, engine::Callback<bool> finish);
  void TakeTicket(const engine::Callback<bool>& callback);
  void Stop();
  engine::FrameTask Watch(AdMediation::Provider provider);
  engine::FrameTask EndPlaying();
  void GoOn();
  void OnRewardedVideoEnd();
  void TellOffline(const engine::Callback<bool>& callback);
  static void SetSilent(bool isSilent);

  void OnFlightUpdate();
  void OnSessionPause(OnSessionPauseEvent& event);
  void CheckCleanReload(double since, int minutes);
  engine::FrameTask ReloadCleanly();
  void OnRvToggle();
  void OnPurchase();
  template <class Change>
  void ChangeMediations(Change change);
  void RemoveAds();
  void OnLoadingEnd() { pace_.Reset(ResetIntIntervalType::LoadingEnd); }
  void OnChangeMap() { pace_.Reset(ResetIntIntervalType::ChangeMap); }
  void OnCloseRateMe();

  InterstitialPace pace_;
  bool isPlayingAd_ = false;
  std::shared_ptr<const Standstill> standstill_;
  bool isDebugSkipRv_ = false;
  double multiTaskOutStartTime = 0;  // when he last left the game, for whatever reason
  double playGameStartTime = 0;
  engine::TaskHandle endTask_;
  engine::TaskHandle cleanReloadFrameTask;
  std::string errorLogString_;
};

}  // namespace game
