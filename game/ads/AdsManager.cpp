#include "game/ads/AdsManager.h"

#include "game/save/PlayerPrefsProperties.h"
#include "game/terms/WeakDevice.h"
#include "game/wallet/Wallet.h"

namespace game {

bool AdsManager::IsLED() const {
  return WeakDevice::Is();
}

bool AdsManager::HasNoAdsOrLED() const {
  return PlayerPrefsProperties::HasNoAds() || IsLED();
}

void AdsManager::InitInterstitialInterval() {}

bool AdsManager::RvToggleOffOrLED() const {
  return !PlayerPrefsProperties::EnableRvAd() || IsLED();
}

bool AdsManager::IsRewardedVideoAvailable() const {
  return false;
}

bool AdsManager::IsRewardAdWithAudioAvailable() const {
  return false;
}

void AdsManager::ShowRewardedVideoAd(const std::string&, const std::string&, const std::string&,
                                     engine::Callback<bool> callback) {
  callback(Wallet::Of(CurrencyType::RvTicket).TrySpend(1));
}

void AdsManager::HideBanner() {}

void AdsManager::TryShowBanner() {}

void AdsManager::WaitUntilSdkInitialized(engine::Callback<>) {}

void AdsManager::OnCloudSaveApplied() {}

}  // namespace game
