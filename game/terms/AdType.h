#pragma once

namespace game {

// The kinds of advertisements. The game has no offer walls, and none that are only heard.
enum class AdType {
  Banner = 0,
  Interstitial = 1,
  RewardedVideo = 2,
  Offerwall = 3,
  RewardedAudio = 4,
  AppOpenAd = 5
};

// What the framework tells them apart by.
enum class AdsType { Banner = 0, Interstitial = 1, RewardedVideo = 2 };
enum class AdsState { Attempt = 0, Success = 1, Fail = 2 };

}  // namespace game
