/*
 * Gathers changes to configuration, country and save as flags and turns them into one restart of
 * the scenes. Until CheckIfReloadAtStart has run, Note only records them, and that call restarts
 * at once if one counts; afterwards Note leads through StartCleanReload to a delayed question,
 * whose answer restarts. CleanReload posts CleanReloadEvent, and a task on GlobalContext then
 * loads the UICanvas scene again.
 */
#include "game/stage/CleanReloadManager.h"

#include "engine/base/Clock.h"
#include "engine/net/Reachability.h"
#include "engine/scene/Blueprint.h"
#include "engine/scene/Content.h"
#include "framework/AlertViewHelper.h"
#include "framework/FlightHelper.h"
#include "framework/GeoHelper.h"
#include "framework/SceneObjectApi.h"
#include "game/stage/Offers.h"
#include "game/stage/SceneLoader.h"
#include "game/stage/StageEvents.h"
#include "game/stage/StartStep.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/texts/LocalizationHelperBase.h"

namespace game {
namespace {

using framework::EventCenter;
using framework::GlobalContext;
using framework::SceneObjectApi;

constexpr double kSecondsToAsk = 5;
constexpr float kSecondsOfRest = 1;

bool IsNewsOnItsWay() {
  constexpr double kPatience = 4;  // seconds since the program began
  const bool isAwaited =
      GlobalContext::Flight().DownloadCount() == 0 || framework::GeoHelper::Instance().IsAwaited();
  // Waiting needs all three: something outstanding, less than 4 seconds since the program began,
  // and a connection, so a newcomer who is offline isn't held up.
  return isAwaited && engine::Clock::RealSeconds() < kPatience && engine::IsOnline();
}

}  // namespace

void CleanReloadManager::StartCheckReloadAtStart() {
  if (!EnableFeatureTable::EnableReloadSceneAfterFlightDownload() || isCheckedReloadAtStart) return;
  EventCenter::RegisterEvent<framework::OnFlightUpdateEvent, &CleanReloadManager::OnFlightUpdate>(this);
  EventCenter::RegisterEvent<struct OnCountryCodeUpdated, &CleanReloadManager::OnCountryCodeUpdated>(this);
}

void CleanReloadManager::ForgetEarlyChanges() {
  isFlightUpdated = false;
  isCountryCodeUpdated = false;
}

void CleanReloadManager::Note(bool& change) {
  // A flag that is already set ends it here, so a second update of the same kind starts no second
  // question.
  if (std::exchange(change, true)) return;
  if (isCheckedReloadAtStart) StartCleanReload();
}

void CleanReloadManager::ApplyCloudSaveReload() {
  Note(isCloudSaveDataApplied);
}

bool CleanReloadManager::IsAwaitingChange() const {
  if (isChoosing_) return true;
  return !isCheckedReloadAtStart && GlobalContext::IsFirstLaunch() &&
         EnableFeatureTable::EnableReloadSceneAfterFlightDownload() && IsNewsOnItsWay();
}

bool CleanReloadManager::CheckIfReloadAtStart() {
  EnableFeatureTable::SetInUse();
  // Set before the flags are judged, so that even when nothing has changed yet, later changes go
  // to the player.
  if (std::exchange(isCheckedReloadAtStart, true)) return false;
  const bool isFlightDue = isFlightUpdated && EnableFeatureTable::EnableReloadSceneAfterFlightDownload();
  if (!isFlightDue && !isCountryCodeUpdated && !isCloudSaveDataApplied) return false;
  CleanReload();
  return true;
}

void CleanReloadManager::StartCleanReload() {
  // Stays set through the wait and the dialog, so a change that comes meanwhile joins the question
  // already under way.
  if (std::exchange(isAsking, true)) return;
  SceneObjectApi::BvStartFrameTask(GlobalContext::Instance(), AskLater());
}

engine::FrameTask CleanReloadManager::AskLater() {
  co_await engine::Seconds(kSecondsToAsk);
  co_await Offers::UntilPlayerIsFree(kSecondsOfRest);
  Ask();
}

void CleanReloadManager::Ask() {
  const bool isOtherSave = isCloudSaveDataApplied;
  framework::AlertViewHelper::Instance().ShowAlertView(
      LocalizationHelperBase::GetText(isOtherSave ? "CLOUD_RELOAD_TITLE" : "CLEAN_RELOAD_TITLE"),
      LocalizationHelperBase::GetText(isOtherSave ? "CLOUD_RELOAD_MESSAGE" : "CLEAN_RELOAD_MESSAGE"),
      LocalizationHelperBase::GetText("RELOAD"), engine::Callback<>(this, [this, isOtherSave] {
        // If a save arrives while the text about a new country is shown, false becomes true and
        // the cloud text follows; isAsking stays set until the restart.
        if (isCloudSaveDataApplied != isOtherSave) return Ask();  // it came while he read about less
        isAsking = false;
        CleanReload();
      }));
}

void CleanReloadManager::CleanReload() {
  // Only this flag is cleared, so a further save passes Note again while the other kinds don't.
  isCloudSaveDataApplied = false;
  // The interface goes at once, the scene, and the cover with it, some frames later.
  RunStartStep([] { engine::Blueprint::GetTemplate("shell/cover")->Copy(); });
  EventCenter::PostEvent<CleanReloadEvent>();
  SceneObjectApi::BvStartFrameTask(GlobalContext::Instance(), LoadAnew());
}

engine::FrameTask CleanReloadManager::LoadAnew() {
  co_await engine::NextFrame();
  engine::Content::UnloadUnused();
  SceneLoader& scenes = SceneLoader::Instance();
  co_await engine::Until([&scenes] { return !scenes.LoadSceneState(); });  // it drops what comes meanwhile
  scenes.LoadScene(LoadSceneType::UICanvas, true);
}

}  // namespace game
