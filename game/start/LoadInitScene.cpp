/*
 * Brings the game up in two stages. A static hook first repairs the save, upgrades it if needed
 * and applies the store plans. OnStart then launches a frame task that runs seven start steps in a
 * fixed order, waits for the remote catalogs when there is a network, and loads the Init scene.
 * The task waits for the catalogs alone: callbacks handed over by the steps may still be
 * outstanding when the scene changes.
 */
#include "game/start/LoadInitScene.h"

#include "engine/net/Reachability.h"
#include "engine/scene/Assets.h"
#include "engine/scene/Frame.h"
#include "framework/AlertViewHelper.h"
#include "framework/EventCenter.h"
#include "framework/GeoHelper.h"
#include "framework/SaveDataHelper.h"
#include "game/cloudsave/GoogleCloudSaveManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/CorvexPlugin.h"
#include "game/services/Localytics.h"
#include "game/services/PerUserSLED.h"
#include "game/shop/IAPManager.h"
#include "game/stage/CleanReloadManager.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/stage/StartStep.h"
#include "game/start/InitManager.h"
#include "game/start/SaveDataUpgrader.h"
#include "game/start/upgrades/StorePlans.h"

namespace game {
namespace {

using framework::SaveDataHelper;

const engine::Registered<LoadInitScene> registeredLoadInitScene;

void ForgetNewUser() {
  PlayerPrefsProperties::IsNewUser.Set(false);
}

void AskCountryCode() {
  framework::GeoHelper::Instance().GetCountryCode([](const std::optional<std::string>& countryCode) {
    if (countryCode) framework::EventCenter::PostEvent<OnCountryCodeUpdated>();
  });
}

// A country that was known before has been told by now, and is no reason to start anew.
void WatchForReload() {
  CleanReloadManager::Instance().StartCheckReloadAtStart();
}

void StartPurchases() {
  IAPManager::Instance()->Init();
}

// The init mark is set first, so it stands even when the alert below is shown. The alert's
// callback quits the game.
void OnFeaturesStarted() {
  InitManager::SetCorvexInit();
  if (!InitManager::IsFlightBroken()) return;
  framework::AlertViewHelper::Instance().ShowAlertView(
      "Flight Borken!", "Please turn on network and restart the game", "OK", &engine::Frame::Quit);
}

void StartFeatures() {
  CorvexPlugin::InitAll(&OnFeaturesStarted);
}

void KeepLocalSave() {
  GoogleCloudSaveManager::Instance().CacheLocalSaveData();
}

}  // namespace

void LoadInitScene::OnAfterAssembliesLoaded() {
  SaveDataHelper& save = SaveDataHelper::Instance();
  LaunchCheck::BeforeSceneLoad();
  save.InitSingleSaveKeys(PlayerPrefsProperties::SINGLE_SAVE_DATA_KEYS());
  save.CheckAndFixSaveData();
  // Reads the version from the save, so the split keys must be registered and the files repaired
  // by now.
  if (SaveDataUpgrader::Instance().NeedUpgradeData()) SaveDataUpgrader::Instance().UpgradeToLatestVersion();
  FollowStorePlans();
  Localytics::InitCustomDimension();
}

void LoadInitScene::OnStart() {
  StartTask(Run());
}

engine::FrameTask LoadInitScene::Run() {
  for (const auto step : {&ForgetNewUser, &AskCountryCode, &WatchForReload, &StartPurchases,
                          &PerUserSLED::Init, &StartFeatures, &KeepLocalSave}) {
    RunStartStep(step);
  }
  co_await C_DownloadRemoteCatalogs();
  SceneLoader::Instance().LoadScene(LoadSceneType::Init, true);
}

engine::FrameTask LoadInitScene::C_DownloadRemoteCatalogs() {
  // Without a network the start goes straight on to the scene with the catalogs it has.
  if (!engine::IsOnline()) co_return;
  // Raised before the request: a callback that came at once would otherwise be overwritten here,
  // and the wait below would not end.
  isUpdatingCatalogs = true;
  // Passed for both outcomes, so whichever callback arrives ends the wait.
  const auto goOn = [this] { isUpdatingCatalogs = false; };
  engine::Assets::UpdateCatalogs({this, goOn, goOn});
  co_await engine::Until([this] { return !isUpdatingCatalogs; });
}

}  // namespace game
