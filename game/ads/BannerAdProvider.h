#pragma once

#include <memory>

#include "game/ads/AdProvider.h"
#include "platform/ads/BannerView.h"

namespace game {

// The strip at the lower edge of the screen. The view fetches the next one by itself; after a failure this
// asks again, and longer and longer apart.
class BannerAdProvider : public AdProvider {
 public:
  // In what the three kinds differ.
  struct Manner {
    bool showsItself = false;  // as soon as it is loaded
    bool isMax = false;
  };

  game::AdType AdType() const override { return AdType::Banner; }
  bool IsReady() const override { return isLoaded_; }
  void Setup() override;
  void Show(const std::string& source, const AdResultCallback& callback) override;
  void RemoveAd() override;
  void ToggleVisibility(bool toggle);

 protected:
  BannerAdProvider(const Manner& manner, std::string adUnitId, double refreshSeconds)
      : _adUnitId(std::move(adUnitId)), manner_(manner), refreshSeconds_(refreshSeconds) {}

  virtual void Load();
  virtual void OnLoaded();

  const std::string _adUnitId;

 private:
  void SetShown(bool isShown);
  void OnFocusChanged(bool hasFocus);
  void OnLoadFailed(const platform::AdError& error);
  void OnPaid(const platform::AdValue& value);

  const Manner manner_;
  const double refreshSeconds_;
  std::unique_ptr<platform::BannerView> view_;
  bool isLoaded_ = false;
  bool isWanted_ = false;  // seen as soon as it is there
  int failures_ = 0;       // in a row
};

class AdMobBannerAdProvider : public BannerAdProvider {
 public:
  explicit AdMobBannerAdProvider(std::string adUnitId)
      : BannerAdProvider({.showsItself = true}, std::move(adUnitId), 60) {}
};

// Some are held ready, and replaced by the interval of their network.
class AdMobBannerPreloadAdProvider : public BannerAdProvider {
 public:
  AdMobBannerPreloadAdProvider(std::string adUnitId, int bufferSize);
};

// For each of them another house may bid.
class MaxBannerAdProvider : public BannerAdProvider {
 public:
  // Without an interval the service has its own.
  MaxBannerAdProvider(std::string adUnitId, std::string apsBannerSlotId, float manualRefreshInterval);

 protected:
  void Load() override;
  void OnLoaded() override;

 private:
  void AskForBid();
  void OnBid(const std::string& parameter, const std::string& value);

  const std::string _apsBannerSlotId;  // none asks nobody
  bool isBidAwaited_ = false;          // the first one is loaded after it
};

}  // namespace game
