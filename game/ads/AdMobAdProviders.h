/*
 * Declares the full-screen AdMob providers as thin subclasses that add only a constructor;
 * loading, showing and answering are left to their bases. Three build on LoadingAdProvider and
 * have a Load to be called after Setup. The other three build on PreloadedAdProvider, which also
 * takes a preload id and a buffer size and fills itself once set up.
 */
#pragma once

#include "game/ads/LoadingAdProvider.h"
#include "game/ads/PreloadedAdProvider.h"

namespace game {

// ---- the usual mediation's, one loaded at a time

class AdMobRewardedVideoAdProvider : public LoadingAdProvider {
 public:
  explicit AdMobRewardedVideoAdProvider(std::string adUnitId);
};

class AdMobInterstitialAdProvider : public LoadingAdProvider {
 public:
  explicit AdMobInterstitialAdProvider(std::string adUnitId);
};

class AdMobAppOpenAdProvider : public LoadingAdProvider {
 public:
  explicit AdMobAppOpenAdProvider(std::string adUnitId);
};

// ---- the same, some held ready by the service

class AdMobRewardedPreloadAdProvider : public PreloadedAdProvider {
 public:
  AdMobRewardedPreloadAdProvider(std::string adUnitId, std::string preloadId, int bufferSize);
};

class AdMobInterstitialPreloadAdProvider : public PreloadedAdProvider {
 public:
  AdMobInterstitialPreloadAdProvider(std::string adUnitId, std::string preloadId, int bufferSize);
};

class AdMobAppOpenAdPreloadProvider : public PreloadedAdProvider {
 public:
  AdMobAppOpenAdPreloadProvider(std::string adUnitId, std::string preloadId, int bufferSize);
};

}  // namespace game
