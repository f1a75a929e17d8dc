#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/scene/Component.h"
#include "game/ads/AdNetworkAdapter.h"
#include "game/ads/BannerAdProvider.h"
#include "game/ads/MultiAdHandler.h"
#include "game/ads/PreloadedAdProvider.h"

namespace game {

enum class eAdLoadPriorityMode { RvFirst = 0, IntFirst = 1 };

// How the units of one kind are loaded and chosen, see MultiAdHandler.
struct AdUnitOptions {
  bool isEnableMultiAds = false;  // three units of a kind, by their price, instead of one
  bool isMultiAdRough = true;
  bool isStaggeredLoad = true;
  float multiAdUnitIntervalSec = 5;
  std::vector<std::string> unReliableNetworks;
  float manualBannerRefreshInterval = 0;
};

// A service that finds advertisements at many networks: its start, which is tried until it succeeds, and what
// it has to show of each kind. Until it has started it has nothing.
class AdMediation : public engine::Component {
 public:
  using Provider = std::shared_ptr<FullScreenAdProvider>;

  // The callback tells that the first start has ended, well or not. Nothing happens where one runs or is
  // done.
  void InitializeNetwork(std::vector<AdType> adTypes, engine::Callback<> initCallback = {},
                         const AdUnitOptions& options = {});
  bool IsInitialized() const { return _adapter && _adapter->IsInitialized(); }
  // At once when it has started.
  void WaitUntilInitialized(engine::Callback<> callback);
  std::string InitError() const { return _adapter ? _adapter->InitError() : ""; }
  // Whether its start had to be tried again.
  bool IsRetry() const { return retryIndex > 0; }

  // ---- what covers the whole screen: all kinds but banners
  // None when none is ready.
  Provider GetAvailableAdOfType(AdType type) const;
  bool IsAdOfAdTypeAvailable(AdType type) const;
  // None while the service hasn't started.
  std::optional<std::string> GetLoadError(AdType type, int index) const;

  // False when there is no banner.
  bool ToggleBannerAdVisibility(bool toggle);

  // ---- after purchases
  void RemoveAdsExceptRv();
  void RemoveAds();
  // Brings back what was removed of all that was asked for, or the videos alone.
  void ReInitialize();
  void ReInitRvAd();

  // ---- what the player has allowed
  void OptIn() { _adapter->OptIn(); }
  void OptOut() { _adapter->OptOut(); }
  void SetDoNotSell(bool doNotSell) { _adapter->SetDoNotSell(doNotSell); }
  // Fetches all anew, as he has said.
  void ForceReload();

  void OnCreated() override;
  void OnUpdate() override;

 protected:
  using Units = std::vector<MultiAdHandler::Provider>;
  using Preloaded = std::shared_ptr<PreloadedAdProvider>;

  virtual const char* LogName() const = 0;
  virtual std::unique_ptr<AdNetworkAdapter> MakeAdapter() = 0;
  virtual std::shared_ptr<BannerAdProvider> MakeBanner() = 0;
  // The dearest first; none of a kind that it hasn't got.
  virtual Units MakeUnits(AdType type) = 0;
  // One that is used in place of units.
  virtual Preloaded MakePreloaded(AdType /*type*/) { return nullptr; }
  // Whether it may load before the service has answered, when that takes long.
  virtual bool LoadsEarly() const { return false; }

  const AdUnitOptions& Options() const { return options_; }

 private:
  // All that there is of one kind.
  struct Stock {
    std::shared_ptr<MultiAdHandler> units;
    Preloaded preloaded;
  };

  void Build();
  void OnAdapterInitialized(bool success);
  engine::FrameTask Retry();
  engine::FrameTask SetUpInTime();
  engine::FrameTask Wait();
  void SetUpAll();
  void Load(AdType type);
  void Remove(AdType type);
  // One kind before the other, or both at once, as the configuration says. A later call takes its place.
  void RunAdLoadPriority();
  engine::FrameTask LoadLater(AdType type, float seconds, int generation);
  bool IsAnyShowing() const;

  std::unique_ptr<AdNetworkAdapter> _adapter;
  std::vector<AdType> _adTypes;
  AdUnitOptions options_;
  std::shared_ptr<BannerAdProvider> _bannerAdProvider;
  engine::OrderedMap<AdType, Stock> stocks_;
  bool isSetUp = false;
  engine::Callback<> _initCallback;
  engine::CallbackList<> _waitInitCallback;
  engine::TaskHandle _waitInitTask;
  int retryIndex = 0;
  int m_nAdLoadPriorityGeneration = 0;
};

// The one of its class. It outlives all scenes.
template <class T>
class AdNetworkMediation : public AdMediation {
 public:
  // None where no scene has brought it.
  static T* Instance() { return instance->Get(); }

  void OnCreated() override {
    *instance = static_cast<T*>(this);
    AdMediation::OnCreated();
  }

 private:
  static inline engine::PerRun<engine::Ref<T>> instance;
};

}  // namespace game
