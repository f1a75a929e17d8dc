#include "game/ads/LoadingAdProvider.h"

#include "engine/base/Log.h"
#include "platform/ads/MobileAds.h"

namespace game {

void LoadingAdProvider::Setup() {
  if (IsAdRemoved() || std::exchange(_isInitialized, true)) return;
  reloadHandler_.StartReloadingAds();
}

void LoadingAdProvider::Load(const AdResultCallback& callback) {
  if (IsAdRemoved()) return;
  loadCallbacks_ += callback;
  if (!_isInitialized || IsShowing() || IsReady() || isLoading_) return Answer(loadCallbacks_, false);
  isLoading_ = true;
  ad_.reset();
  BeginFill();
  Request();
}

void LoadingAdProvider::Request() {
  platform::MobileAds::Load(manner_.format, _adUnitId, Notice(&LoadingAdProvider::OnAnswer));
}

void LoadingAdProvider::OnAnswer(const platform::FullScreenAdHandle& ad, const platform::AdError& error) {
  isLoading_ = false;
  ad_ = ad;
  if (ad) {
    EndFill();
    return Answer(loadCallbacks_, true);
  }
  loadError_ = error.message;
  engine::Log::Warning("There is no advertisement: " + loadError_);
  Answer(loadCallbacks_, false, loadError_);
}

void LoadingAdProvider::RemoveAd() {
  FullScreenAdProvider::RemoveAd();
  isLoading_ = false;
  loadCallbacks_.Clear();
}

}  // namespace game
