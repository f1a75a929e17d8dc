#pragma once

#include <optional>
#include <vector>

#include "game/ads/MaxSdkUnit.h"
#include "platform/ads/BannerView.h"

namespace game {

// The network of the AdsHelper: one unit of each kind, without a mediation above it.
class MaxSdkAdapterBase : public engine::Object, public IAdNetwork {
 public:
  enum AdType { None = 0, Interstitial = 1, Rewarded = 2, Banner = 4, All = 7 };

  MaxSdkAdapterBase();

  // Also calls back, at once, when the build settings lack a key or a unit: then there are none.
  void Init(const engine::Callback<>& onSdkInitializedCallback = {}, AdType enabledAdType = All);
  void WaitUntilSdkInitialized(const engine::Callback<>& callback);
  bool IsSdkInitialized() const { return isSdkInitialized_; }

  // ---- what the player allows
  void OptIn() override;
  void OptOut() override;
  bool HasUserConsent() const;
  void SetDoNotSell(bool doNotSell);

  // ---- for the helper
  std::string GetNetworkName() const override { return "none"; }
  void CreateBannerAd(Edge position) override;
  void SetBannerBackgroundColor(const engine::Color& color) override;
  void DestroyBannerAd() override { banner_.reset(); }
  void SetBannerAdVisible(bool isVisible) override;
  bool IsInterstitialAvailable() const override { return interstitial_.IsReady(); }
  void ShowInterstitialAd() override;
  bool IsRewardedVideoAvailable() const override { return rewarded_.IsReady(); }
  void ShowRewardedVideoAd() override;

 private:
  using Adapters = std::optional<std::vector<platform::MobileAds::Adapter>>;

  void OnSdkInitialized(const Adapters& adapters);
  void OnBannerAdLoadedEvent();
  void OnBannerAdFailedEvent(const platform::AdError& error);
  void OnBannerAdRevenuePaidEvent(const platform::AdValue& value);

  AdType enabledAdType_ = None;
  bool isSdkInitialized_ = false;
  engine::CallbackList<> onSdkInitializedCallback_;
  std::string bannerAdUnitId_;
  std::string interstitialAdUnitId_;
  std::string rewardedAdUnitId_;
  MaxSdkUnit interstitial_;
  MaxSdkUnit rewarded_;
  std::unique_ptr<platform::BannerView> banner_;
};

class MaxSdkAdapter : public MaxSdkAdapterBase {
 public:
  static MaxSdkAdapter& Instance();
};

}  // namespace game
