/*
 * Builds the settings object from two sources and tells which platform's data and which debug
 * state apply. Load starts from the defaults in the struct, reads the settings content, then reads
 * the decrypted deployment text into the same object. The two Fields functions list the members
 * for the engine. CurrentPlatform and IsDebugBuild combine the loaded values with the current
 * device.
 */
#include "framework/EnvironmentVariables.h"

#include "engine/base/Device.h"
#include "engine/base/Log.h"
#include "engine/scene/Content.h"
#include "engine/scene/Settings.h"
#include "framework/AES.h"
#include "framework/Deployment.h"

namespace framework {

// The reference points into this object and lasts no longer than it does.
const PlatformData& EnvironmentVariables::CurrentPlatform() const {
  switch (engine::Device::Current().system) {
    case engine::Device::System::Android: return android;
    case engine::Device::System::iPhone: return ios;
    case engine::Device::System::Desktop: break;
  }
  // A desktop gets here by the break above. Any setting but Android gives ios.
  return editorPlatformSetting == Platform::Android ? android : ios;
}

bool EnvironmentVariables::IsDebugBuild() const {
  const engine::Device& device = engine::Device::Current();
  // isDebugBuild is true by default, so the device has the last word: a program that is neither in
  // the editor nor a development build gets false.
  return isDebugBuild && (device.isEditor || device.isDevelopmentBuild);
}

EnvironmentVariables EnvironmentVariables::Load() {
  EnvironmentVariables variables;
  // Each read has its own try, so a failure in one still lets the other run. Only a ContentError
  // is caught; anything else leaves Load.
  const auto tryTo = [](const auto& read) {
    try {
      read();
    } catch (const engine::ContentError& error) {
      engine::Log::Error(error.what());  // the framework's log asks for these settings
    }
  };
  tryTo([&] { engine::LoadSettings("EnvironmentVariables", variables); });
  // Must come second: both reads fill the same object, and a value that the deployment gives has
  // to replace the one from the content. Decrypting inside the lambda puts a ContentError from
  // there under the same catch.
  tryTo([&] {
    engine::ReadSettings(AES::Decrypt(Deployment::Environment), "the deployment's settings",
                         engine::TypeOf<EnvironmentVariables>(), &variables);
  });
  return variables;
}

// Kept by hand: a member added to PlatformData isn't in the list until its pointer stands here
// too.
engine::FieldList<PlatformData> PlatformData::Fields() {
  using Data = PlatformData;
  return engine::Fields<&Data::appName, &Data::publicKey, &Data::privateKey1, &Data::privateKey2,
                        &Data::privateKey3, &Data::storeUrl, &Data::ironSourceKey,
                        &Data::ironSourceInterstitialAdUnitId, &Data::ironSourceRewardedAdUnitId,
                        &Data::ironSourceBannerAdUnitId, &Data::ironSourceInterstitialHighAdUnitId,
                        &Data::ironSourceInterstitialMedAdUnitId, &Data::ironSourceInterstitialLowAdUnitId,
                        &Data::ironSourceBannerHighAdUnitId, &Data::ironSourceBannerMedAdUnitId,
                        &Data::ironSourceBannerLowAdUnitId, &Data::maxSdkInterstitialAdUnitId,
                        &Data::maxSdkRewardedAdUnitId, &Data::maxSdkBannerAdUnitId,
                        &Data::maxSdkLegacyInterstitialAdUnitId, &Data::maxSdkLegacyRewardedAdUnitId,
                        &Data::maxSdkLegacyBannerAdUnitId, &Data::zephraCloudApiKey>();
}

// android and ios are single entries here; what they hold is listed by PlatformData::Fields.
engine::FieldList<EnvironmentVariables> EnvironmentVariables::Fields() {
  using Variables = EnvironmentVariables;
  return engine::Fields<
      &Variables::editorPlatformSetting, &Variables::isDebugBuild, &Variables::bundleVersion,
      &Variables::android, &Variables::ios, &Variables::maxSdkKey, &Variables::tenjinApiKey,
      &Variables::localizationCsvFile, &Variables::localizationSpreadsheetLink,
      &Variables::enableAddressableHelper, &Variables::enableAdsSdk, &Variables::enableCrossPromoHelper,
      &Variables::enableFpsCalculator, &Variables::enableGoogleRateMeHelper, &Variables::enableIDFA,
      &Variables::enableBvCrashLogger, &Variables::enableLoggingTcrHelper, &Variables::enableNeverSleep,
      &Variables::enableZephraHelper, &Variables::enableTenjinHelper, &Variables::enableNotificationBadge,
      &Variables::enableVibrationHelper, &Variables::androidIapPlugin, &Variables::enableCmpHelper,
      &Variables::enableTenjinOptInOutUsingCmp, &Variables::enableTenjinConsentDMA,
      &Variables::enableFirebaseAdImpressionLogging, &Variables::debugLog,
      &Variables::showHttpRequestDebugLog, &Variables::encryptSaveData, &Variables::saveKeyNotFoundWarning,
      &Variables::enableFlightLastHash, &Variables::autoApplyDownloadedFlight, &Variables::adsFlightTable,
      &Variables::adsFlightColumn, &Variables::enableFeatureFlightTable,
      &Variables::enableFeatureFlightColumn, &Variables::enableZephraCloudFlightKey,
      &Variables::enableTenjinAdImpressionLoggingFlightKey, &Variables::enableTenjinOptInOutUsingCmpFlightKey,
      &Variables::enableTenjinConsentDMAFlightKey, &Variables::enableCmpHelperFlightKey,
      &Variables::loggingTcrFlightTable, &Variables::loggingTcrFlightColumn,
      &Variables::notificationFlightTable, &Variables::notificationFlightColumn,
      &Variables::rateMeFlightTable, &Variables::rateMeFlightColumn, &Variables::cmpFlightTable,
      &Variables::cmpFlightColumn, &Variables::idfaFlightTable, &Variables::idfaFlightColumn>();
}

}  // namespace framework
