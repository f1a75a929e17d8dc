#pragma once

#include <functional>
#include <string>

#include "framework/Singleton.h"

namespace framework {

// Small questions about the device and the app.
class CorvexApi : public Singleton<CorvexApi> {
 public:
  enum class AdKind { Interstitial = 1, RewardedVideo = 2 };
  // In seconds, of the ad that would be shown now.
  struct AdTimes {
    double fill = 0;  // how long it took to load
    double wait = 0;  // how long it was there before the last one was shown
  };

  // By its Android id.
  bool IsAppInstalled(const std::string& scheme) const;
  float AppElapsedTime() const;  // seconds since the app was started; -1 when unknown
  const std::string& Browser();
  float GetRefreshRate() const;
  std::string GetMoreGameURL() const;

  double InterstitialFillTime() const { return GetAdTimes(AdKind::Interstitial).fill; }
  double InterstitialWaitTime() const { return GetAdTimes(AdKind::Interstitial).wait; }
  double RewardVideoFillTime() const { return GetAdTimes(AdKind::RewardedVideo).fill; }
  double RewardVideoWaitTime() const { return GetAdTimes(AdKind::RewardedVideo).wait; }
  // The AppLovin mediation says what it knows; until then, and for every other one, all times are 0.
  void SetAdTimes(std::function<AdTimes(AdKind)> find) { findAdTimes_ = std::move(find); }

 private:
  AdTimes GetAdTimes(AdKind kind) const;

  std::string browser_;
  std::function<AdTimes(AdKind)> findAdTimes_;
};

}  // namespace framework
