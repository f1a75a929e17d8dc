#include "game/ads/AdsManager.h"

#include "engine/base/Device.h"
#include "engine/picture/Display.h"
#include "framework/FlightHelper.h"
#include "game/store/ValueManager.h"
#include "game/tables/config/EnableFeatureTable.h"
#include "game/tables/config/GameConfigTable.h"
#include "game/tables/config/SledDevicesTable.h"
#include "game/tables/save/PlayerPrefsProperties.h"
#include "game/tables/save/SaveDataManager.h"

namespace game {
namespace {

bool FindIsWeak() {
  if (!EnableFeatureTable::EnableDeviceSegmentation() || EnableFeatureTable::EnableRvInSLED()) return false;
  const int memory = engine::Device::Current().memorySize;
  if (memory <= GameConfigTable::LEDCheckMemorySize()) return true;
  if (SledDevicesTable::Instance().IsListed(memory)) return true;
  const std::string& graphics = engine::Display::Current().version;
  return graphics.find("OpenGL ES 2.") != std::string::npos ||
         graphics.find("OpenGL ES 1.") != std::string::npos;
}

void ForgetIsWeak();

// Many ask in every frame; only another configuration changes the answer.
struct Weakness {
  Weakness() {
    framework::EventCenter::RegisterEvent<framework::OnFlightUpdateEvent>(
        engine::Callback<>::To<&ForgetIsWeak>());
  }
  std::optional<bool> known;
};
engine::PerRun<Weakness> weakness;

void ForgetIsWeak() {
  weakness->known.reset();
}

}  // namespace

bool AdsManager::IsLED() const {
  if (!weakness->known) weakness->known = FindIsWeak();
  return *weakness->known;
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
