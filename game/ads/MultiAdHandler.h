#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/scene/FrameTask.h"
#include "game/ads/LoadingAdProvider.h"

namespace game {

// The units of one kind of advertisement, the dearest first. It keeps them loaded and picks the one to show.
//
// In rough mode that is the first that is ready, and those behind it needn't be loaded; otherwise all are,
// and the one that promises most is shown, unless its network is known to promise too much. Staggered, they
// are asked one after another.
class MultiAdHandler : public engine::Object {
 public:
  using Provider = std::shared_ptr<LoadingAdProvider>;

  MultiAdHandler(bool isMultiAdRough, bool isStaggeredLoad, float multiAdUnitIntervalSec,
                 std::vector<std::string> unReliableNetworks = {})
      : _isMultiAdRough(isMultiAdRough),
        _isStaggeredLoad(isStaggeredLoad),
        _multiAdUnitInterval(multiAdUnitIntervalSec),
        _unReliableNetworks(std::move(unReliableNetworks)) {}

  void Add(Provider provider) { _adProviders.push_back(std::move(provider)); }
  int Count() const { return static_cast<int>(_adProviders.size()); }
  void SetUp();
  // Once a frame, while no advertisement covers the game.
  void Update();
  // Asks for all that are missing without waiting.
  void ForceReload();
  void RemoveAds();

  // None when none is ready.
  Provider GetAvailableProvider() const;
  // False as soon as one that stands before the first ready one is being shown.
  bool IsAdAvailable() const;
  bool IsShowingAd() const;
  std::string GetLoadError(int index) const;

 private:
  Provider GetAvailableAdRoughMode() const;
  Provider GetAvailableAdGranularMode() const;
  bool IsOneEnough() const { return _isMultiAdRough || _isStaggeredLoad; }
  bool LoadIfDue(const Provider& provider);
  // The pause between two requests may outlast the handler.
  static engine::FrameTask LoadAds(engine::Ref<MultiAdHandler> self);

  const bool _isMultiAdRough;
  const bool _isStaggeredLoad;
  const float _multiAdUnitInterval;
  const std::vector<std::string> _unReliableNetworks;
  std::vector<Provider> _adProviders;
  engine::TaskHandle _loadAdsTask;
};

}  // namespace game
