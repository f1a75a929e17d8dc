#pragma once

#include <string>

#include "engine/base/Type.h"

namespace game {

// How the networks know the game's places for advertisements, in `content/settings/AdUnitIds.settings`. The
// remote configuration may name others for most of them.
struct AdUnitIdConfig {
  std::string _singleRewardAdUnitId;
  std::string _singleInterstitialAdUnitId;
  std::string _bannerAdUnitId;
  std::string _appOpenAdUnitId;
  std::string _highRewardAdUnitId;  // by what they pay
  std::string _midRewardAdUnitId;
  std::string _lowRewardAdUnitId;
  std::string _highInterstitialAdUnitId;
  std::string _midInterstitialAdUnitId;
  std::string _lowInterstitialAdUnitId;

  static engine::FieldList<AdUnitIdConfig> Fields();
  static const AdUnitIdConfig& Current();

  std::string AppOpenAdUnitId() const { return Ask("AppOpenAdUnitId", _appOpenAdUnitId); }
  std::string HighRewardAdUnitId() const { return Ask("highRewardAdId", _highRewardAdUnitId); }
  std::string MidRewardAdUnitId() const { return Ask("midRewardAdId", _midRewardAdUnitId); }
  std::string LowRewardAdUnitId() const { return Ask("lowRewardAdId", _lowRewardAdUnitId); }
  std::string HighIntAdUnitId() const { return Ask("highIntAdId", _highInterstitialAdUnitId); }
  std::string MidIntAdUnitId() const { return Ask("midIntAdId", _midInterstitialAdUnitId); }
  std::string LowIntAdUnitId() const { return Ask("lowIntAdId", _lowInterstitialAdUnitId); }

 private:
  static std::string Ask(const char* key, const std::string& otherwise);
};

// The same at the house that bids for them.
struct AmazonApsAppConfiguration {
  std::string _appId;
  std::string _bannerSlotId;
  std::string _interstitialSlotId;
  std::string _rewardedVideoSlotId;

  static engine::FieldList<AmazonApsAppConfiguration> Fields();
  static const AmazonApsAppConfiguration& Current();
};

}  // namespace game
