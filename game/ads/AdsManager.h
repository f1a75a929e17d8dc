#pragma once

#include <string>

#include "engine/base/Callback.h"
#include "framework/Singleton.h"

namespace game {

// When the game shows advertisements.
class AdsManager : public framework::Singleton<AdsManager> {
 public:
  // The device is a weak one: no animations that can be done without, no advertisements.
  bool IsLED() const;
  // Finds it out anew, from the device and the configuration.
  void RefreshLEDState();
  // The player has paid for a game without advertisements, or his device can't show them.
  bool HasNoAdsOrLED() const;
  void InitInterstitialInterval();

  // ---- videos that the player watches for a reward
  // He doesn't want to be offered any, or his device can't show them.
  bool RvToggleOffOrLED() const;
  bool IsRewardedVideoAvailable() const;
  bool IsRewardAdWithAudioAvailable() const;
  // A video for a reward; a ticket is taken instead of it while the player has one. Answers whether he has
  // earned the reward.
  void ShowRewardedVideoAd(const std::string& source, const std::string& itemType, const std::string& itemId,
                           engine::Callback<bool> callback);
  // Why the last one came to nothing.
  const std::string& ErrorLogString() const { return errorLogString_; }

  void HideBanner();
  void TryShowBanner();
  // Calls back once advertisements can be had.
  void WaitUntilSdkInitialized(engine::Callback<> callback);
  // The player may have bought the game free of them on another device.
  void OnCloudSaveApplied();

  // ---- for the analytics
  std::string GetAdReadyState() const { return "no fill"; }
  std::string GetAdFillState() const { return "no fill"; }
  std::string GetRvReadyState() const { return "no fill"; }
  std::string GetAdLoadErrorString() const { return "N/A"; }
  std::string GetRvLoadFailString() const { return "N/A"; }

 private:
  void Initialize() override;

  std::string errorLogString_;
};

}  // namespace game
