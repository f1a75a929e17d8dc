#include "game/ads/AdsManager.h"

namespace game {

bool AdsManager::IsLED() const {
  return false;
}

void AdsManager::InitInterstitialInterval() {}

void AdsManager::HideBanner() {}

void AdsManager::TryShowBanner() {}

void AdsManager::WaitUntilSdkInitialized(engine::Callback<>) {}

void AdsManager::OnCloudSaveApplied() {}

}  // namespace game
