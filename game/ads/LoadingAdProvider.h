#pragma once

#include "game/ads/AdReloadHandler.h"
#include "game/ads/FullScreenAdProvider.h"

namespace game {

// Fetches one advertisement when it is asked to. Whoever drives it asks when its reload handler says so.
class LoadingAdProvider : public FullScreenAdProvider {
 public:
  bool IsReady() const override { return IsAdLoaded() && ad_->CanBeShown(); }
  void Setup() override;
  void RemoveAd() override;

  // Answers once whether there is one now; at once with false when none is needed, or one is on its way.
  void Load(const AdResultCallback& callback);
  bool IsAdLoading() const { return isLoading_; }
  bool IsAdLoaded() const { return ad_ && !IsShowing(); }
  AdReloadHandler& ReloadHandler() { return reloadHandler_; }

 protected:
  using FullScreenAdProvider::FullScreenAdProvider;

  platform::FullScreenAdHandle TakeAd() override { return ad_; }
  void OnShowOver() override { reloadHandler_.ForceReload(); }
  virtual void Request();

 private:
  void OnAnswer(const platform::FullScreenAdHandle& ad, const platform::AdError& error);

  bool isLoading_ = false;
  AdReloadHandler reloadHandler_;
  engine::CallbackList<const AdProviderResult&> loadCallbacks_;
};

}  // namespace game
