#pragma once

#include <string>

#include "engine/base/Type.h"

namespace framework {

enum class Platform { Android = 0, iOS = 1 };
enum class AdsSdkEnum { None = 0, ironSource = 1, AppLovinMax = 2, TestAll = 99 };
enum class AndroidIapPluginEnum { Google = 0, Amazon = 1 };

// How the outside services know the game on one platform.
struct PlatformData {
  std::string appName;  // at the backend, sent with nearly every request
  std::string publicKey;
  std::string privateKey1;  // the key that requests are signed with, in three parts
  std::string privateKey2;
  std::string privateKey3;
  std::string storeUrl;
  std::string ironSourceKey;
  std::string ironSourceInterstitialAdUnitId;
  std::string ironSourceRewardedAdUnitId;
  std::string ironSourceBannerAdUnitId;
  std::string ironSourceInterstitialHighAdUnitId;
  std::string ironSourceInterstitialMedAdUnitId;
  std::string ironSourceInterstitialLowAdUnitId;
  std::string ironSourceBannerHighAdUnitId;
  std::string ironSourceBannerMedAdUnitId;
  std::string ironSourceBannerLowAdUnitId;
  std::string maxSdkInterstitialAdUnitId;
  std::string maxSdkRewardedAdUnitId;
  std::string maxSdkBannerAdUnitId;
  std::string maxSdkLegacyInterstitialAdUnitId;
  std::string maxSdkLegacyRewardedAdUnitId;
  std::string maxSdkLegacyBannerAdUnitId;
  std::string zephraCloudApiKey;

  static engine::FieldList<PlatformData> Fields();
};

// The build settings, in `content/settings/EnvironmentVariables.settings`; keys come from the deployment that
// the build is made for. Reached as GlobalContext::Environment().
//
// The names of tables, columns and keys say where helpers find their switches in the remote configuration.
// An empty table name means "GameConfig", an empty column name "value".
struct EnvironmentVariables {
  Platform editorPlatformSetting = Platform::Android;
  bool isDebugBuild = true;
  std::string bundleVersion;
  PlatformData android;
  PlatformData ios;
  std::string maxSdkKey;
  std::string tenjinApiKey;
  std::string localizationCsvFile = "texts/localization.csv";
  std::string localizationSpreadsheetLink;
  bool enableAddressableHelper = false;
  AdsSdkEnum enableAdsSdk = AdsSdkEnum::AppLovinMax;
  bool enableCrossPromoHelper = false;
  bool enableFpsCalculator = false;
  bool enableGoogleRateMeHelper = false;
  bool enableIDFA = false;
  bool enableBvCrashLogger = true;
  bool enableLoggingTcrHelper = true;
  bool enableNeverSleep = true;
  bool enableZephraHelper = false;
  bool enableTenjinHelper = true;
  bool enableNotificationBadge = false;
  bool enableVibrationHelper = true;
  AndroidIapPluginEnum androidIapPlugin = AndroidIapPluginEnum::Google;
  bool enableCmpHelper = false;
  bool enableTenjinOptInOutUsingCmp = false;
  bool enableTenjinConsentDMA = false;
  bool enableFirebaseAdImpressionLogging = true;
  bool debugLog = true;
  bool showHttpRequestDebugLog = false;
  bool encryptSaveData = true;
  bool saveKeyNotFoundWarning = false;
  bool enableFlightLastHash = true;
  bool autoApplyDownloadedFlight = false;
  std::string adsFlightTable;
  std::string adsFlightColumn;
  std::string enableFeatureFlightTable;
  std::string enableFeatureFlightColumn;
  std::string enableZephraCloudFlightKey = "EnableZephraCloud";
  std::string enableTenjinAdImpressionLoggingFlightKey = "EnableTenjinAdImpressionLogging";
  std::string enableTenjinOptInOutUsingCmpFlightKey = "EnableTenjinOptInOutUsingCMP";
  std::string enableTenjinConsentDMAFlightKey = "EnableTenjinConsentDMA";
  std::string enableCmpHelperFlightKey;
  std::string loggingTcrFlightTable;
  std::string loggingTcrFlightColumn;
  std::string notificationFlightTable;
  std::string notificationFlightColumn;
  std::string rateMeFlightTable;
  std::string rateMeFlightColumn;
  std::string cmpFlightTable;
  std::string cmpFlightColumn;
  std::string idfaFlightTable;
  std::string idfaFlightColumn;

  // On anything but a phone, the one that `editorPlatformSetting` names.
  const PlatformData& CurrentPlatform() const;
  // In the editor the setting alone decides; elsewhere the program must be a development build too.
  bool IsDebugBuild() const;

  static EnvironmentVariables Load();

  static engine::FieldList<EnvironmentVariables> Fields();
};

}  // namespace framework
