#include "game/ads/AdsManager.h"

#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/terms/WeakDevice.h"
#include "game/wallet/ValueManager.h"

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
  ValueManager* purse = ValueManager::Instance();
  const bool isPaid = purse && SaveDataManager::Instance().CurrentRvTicket() > 0;
  if (isPaid) purse->ChangeRvTicketAmount(-1);
  callback(isPaid);
}

void AdsManager::HideBanner() {}

void AdsManager::TryShowBanner() {}

void AdsManager::WaitUntilSdkInitialized(engine::Callback<>) {}

void AdsManager::OnCloudSaveApplied() {}

}  // namespace game
