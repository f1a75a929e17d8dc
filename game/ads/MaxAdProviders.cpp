/*
 * Gives the common loading provider its settings for MAX, and puts a request for a bid in front of
 * each load of a rewarded video. Request asks for the bid and returns; OnBid gets the answer and
 * only then lets the base class load.
 */
#include "game/ads/MaxAdProviders.h"

#include "platform/ads/AdBids.h"

namespace game {
namespace {

using platform::AdBids;
using platform::AdFormat;

constexpr AdManner kRewarded{.type = AdType::RewardedVideo,
                             .format = AdFormat::Rewarded,
                             .formatName = "REWARDED",
                             .loadName = "MAX LoadRV",
                             .isMax = true};
constexpr AdManner kInterstitial{.type = AdType::Interstitial,
                                 .format = AdFormat::Interstitial,
                                 .formatName = "INTER",
                                 .loadName = "MAX LoadINT",
                                 .isMax = true};

}  // namespace

MaxRewardedVideoAdProvider::MaxRewardedVideoAdProvider(std::string adUnit, std::string rewardedVideoSlotId)
    : LoadingAdProvider(kRewarded, std::move(adUnit)),
      _apsRewardedVideoSlotId(std::move(rewardedVideoSlotId)) {}

void MaxRewardedVideoAdProvider::Request() {
  // Without a slot there is nobody to ask, so the load starts at once.
  if (_apsRewardedVideoSlotId.empty()) return LoadingAdProvider::Request();
  // Nothing is loaded yet when this returns: the load hangs on the notice.
  AdBids::Request({.slot = _apsRewardedVideoSlotId, .width = 320, .height = 480, .isVideo = true},
                  Notice(&MaxRewardedVideoAdProvider::OnBid));
}

// Also a refusal goes along, and never keeps the video from being loaded.
void MaxRewardedVideoAdProvider::OnBid(const std::string& parameter, const std::string& value) {
  // Has to come before the load, so that the bid is already set for this ad unit when the request
  // goes out.
  AdBids::PassOn(_adUnitId, parameter, value);
  LoadingAdProvider::Request();
}

MaxInterstitialAdProvider::MaxInterstitialAdProvider(std::string adUnit, std::string interstitialSlotId)
    : LoadingAdProvider(kInterstitial, std::move(adUnit)),
      _apsInterstitialSlotId(std::move(interstitialSlotId)) {}

}  // namespace game
