#pragma once

#include "game/ads/LoadingAdProvider.h"

namespace game {

// Those of the mediation for the countries that the usual one doesn't serve. Before a video is loaded,
// another house may bid for its place.
class MaxRewardedVideoAdProvider : public LoadingAdProvider {
 public:
  MaxRewardedVideoAdProvider(std::string adUnit, std::string rewardedVideoSlotId);

 protected:
  void Request() override;

 private:
  void OnBid(const std::string& parameter, const std::string& value);

  const std::string _apsRewardedVideoSlotId;  // none asks nobody
};

class MaxInterstitialAdProvider : public LoadingAdProvider {
 public:
  MaxInterstitialAdProvider(std::string adUnit, std::string interstitialSlotId);

 private:
  const std::string _apsInterstitialSlotId;
};

}  // namespace game
