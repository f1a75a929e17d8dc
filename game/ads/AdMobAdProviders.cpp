#include "game/ads/AdMobAdProviders.h"

namespace game {
namespace {

using platform::AdFormat;

constexpr AdManner kRewarded{
    .type = AdType::RewardedVideo, .format = AdFormat::Rewarded, .formatName = "rewarded"};
constexpr AdManner kInterstitial{.type = AdType::Interstitial,
                                 .format = AdFormat::Interstitial,
                                 .formatName = "interstitial",
                                 .usesOldEvent = true};
constexpr AdManner kAppOpen{.type = AdType::AppOpenAd, .format = AdFormat::AppOpen, .formatName = "app_open"};

constexpr AdManner kRewardedPreload{.type = AdType::RewardedVideo,
                                    .format = AdFormat::Rewarded,
                                    .formatName = "rewarded",
                                    .loadName = "AdMob LoadRV (Preload)",
                                    .staleMinutes = 59};
constexpr AdManner kInterstitialPreload{.type = AdType::Interstitial,
                                        .format = AdFormat::Interstitial,
                                        .formatName = "interstitial",
                                        .loadName = "AdMob LoadINT (Preload)",
                                        .staleMinutes = 59};
constexpr AdManner kAppOpenPreload{
    .type = AdType::AppOpenAd, .format = AdFormat::AppOpen, .formatName = "app_open", .staleMinutes = 239};

}  // namespace

AdMobRewardedVideoAdProvider::AdMobRewardedVideoAdProvider(std::string adUnitId)
    : LoadingAdProvider(kRewarded, std::move(adUnitId)) {}
AdMobInterstitialAdProvider::AdMobInterstitialAdProvider(std::string adUnitId)
    : LoadingAdProvider(kInterstitial, std::move(adUnitId)) {}
AdMobAppOpenAdProvider::AdMobAppOpenAdProvider(std::string adUnitId)
    : LoadingAdProvider(kAppOpen, std::move(adUnitId)) {}

AdMobRewardedPreloadAdProvider::AdMobRewardedPreloadAdProvider(std::string adUnitId, std::string preloadId,
                                                               int bufferSize)
    : PreloadedAdProvider(kRewardedPreload, std::move(adUnitId), std::move(preloadId), bufferSize) {}
AdMobInterstitialPreloadAdProvider::AdMobInterstitialPreloadAdProvider(std::string adUnitId,
                                                                       std::string preloadId, int bufferSize)
    : PreloadedAdProvider(kInterstitialPreload, std::move(adUnitId), std::move(preloadId), bufferSize) {}
AdMobAppOpenAdPreloadProvider::AdMobAppOpenAdPreloadProvider(std::string adUnitId, std::string preloadId,
                                                             int bufferSize)
    : PreloadedAdProvider(kAppOpenPreload, std::move(adUnitId), std::move(preloadId), bufferSize) {}

}  // namespace game
