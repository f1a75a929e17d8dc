#include "game/ads/AdsManager.h"

#include "engine/base/Device.h"
#include "engine/picture/Display.h"
#include "framework/FlightHelper.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/Localytics.h"
#include "game/services/PerUserSLED.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/tables/SledDevicesTable.h"
#include "game/terms/WeakDevice.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

bool CheckIfLED() {
  if (PerUserSLED::bActive()) return true;
  if (!EnableFeatureTable::EnableDeviceSegmentation() || EnableFeatureTable::EnableRvInSLED()) return false;
  const int memory = engine::Device::Current().memorySize;
  if (SledDevicesTable::Instance().IsListed(memory)) return true;
  if (memory <= GameConfigTable::LEDCheckMemorySize()) return true;
  const std::string& graphics = engine::Display::Current().version;
  return graphics.find("OpenGL ES 2.") != std::string::npos ||
         graphics.find("OpenGL ES 1.") != std::string::npos;
}

}  // namespace

void AdsManager::Initialize() {
  framework::EventCenter::RegisterEvent<framework::OnFlightUpdateEvent, &AdsManager::RefreshLEDState>(this);
  RefreshLEDState();
}

void AdsManager::RefreshLEDState() {
  WeakDevice::Set(CheckIfLED());
  Localytics::RefreshSledCustomDimensions();
}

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
