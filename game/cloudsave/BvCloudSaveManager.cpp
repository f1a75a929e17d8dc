#include "game/cloudsave/BvCloudSaveManager.h"

#include "engine/base/PerRun.h"
#include "engine/net/Reachability.h"
#include "framework/BvAuthentication.h"
#include "framework/BvDebug.h"
#include "framework/BvMultiplayer.h"
#include "framework/SaveDataHelper.h"
#include "game/cloudsave/LoginToBrimvel.h"
#include "game/cloudsave/SaveExchange.h"
#include "game/cloudsave/UnwantedCopy.h"

namespace game {

using framework::BvAuthentication;
using framework::SaveDataHelper;

namespace {
const UnwantedCopy unwantedBackendCopy{"UnwantedCopy.Backend"};

engine::PerRun<bool> isDecided;
void NoteReplaced() {
  *isDecided = true;
}
// Before the backend knows him nothing could be sent, and what lies there may still be another one.
void NoteKept() {
  *isDecided = BvAuthentication::Instance().IsLogin();
}
const framework::Hears<OnSaveReplacedEvent, &NoteReplaced> notesReplaced;
const framework::Hears<OnSaveKeptEvent, &NoteKept> notesKept;
}  // namespace

void BvCloudSaveManager::UploadCloudSave(float delayTime) {
  if (!CloudUpload::IsDue(IsAppLaunchChecking())) return;
  if (!BvAuthentication::Instance().IsLogin()) {
    return LoginToBrimvel::Instance().TryLogin([self = engine::Ref(this)](bool isSuccess) {
      if (self && isSuccess) self->UploadCloudSave(0);
    });
  }
  framework::BvDebug::Log("CloudSaveManager.UploadCloudSave: start...");
  const bool isDelayed = delayTime > 0;
  upload_.Start(delayTime, {this, [isDelayed] {
                              SaveDataHelper& store = SaveDataHelper::Instance();
                              isDelayed ? store.UploadCloudSave() : store.UploadCloudSaveImmediate();
                            }});
}

void BvCloudSaveManager::ForgetCloudSave() {
  unwantedBackendCopy.Note();
  DeleteUnwanted();
}

void BvCloudSaveManager::DeleteUnwanted() {
  const BvAuthentication& account = BvAuthentication::Instance();
  if (!account.IsLogin()) return;
  framework::BvMultiplayer::Instance().UpdateUserShareDataLarge(
      account.UserId(), account.AuthToken(), framework::SaveData().Serialize(),
      [](const framework::HttpRequestResult& result) {
        if (result.isSuccess) unwantedBackendCopy.Forget();
      });
}

void BvCloudSaveManager::CheckCloudSave(LaunchCheck::OnConflict onConflict,
                                        LaunchCheck::OnAutoApply onAutoApply, LaunchCheck::Resolve onFinish) {
  check_.Begin(std::move(onConflict), std::move(onAutoApply), std::move(onFinish));
  if (unwantedBackendCopy.IsThere()) {
    DeleteUnwanted();
    return check_.End();
  }
  // Of a save that he has just given up for another one nobody asks him again. One that he has just kept lies
  // there by now.
  if (*isDecided) return check_.End();
  const bool isOnline = engine::IsOnline();
  if (!isOnline || !CloudUpload::IsWanted() || !BvAuthentication::Instance().IsLogin()) return check_.End();
  SaveDataHelper::Instance().DownloadCloudSave(
      [self = engine::Ref(this)](const std::optional<framework::SaveData>& cloudSave) {
        if (self) self->check_.Compare(cloudSave, &CheckIfAutoApply);
      });
}

}  // namespace game
