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

engine::PerRun<bool> isReplaced;
void NoteReplaced() {
  *isReplaced = true;
}
const framework::Hears<OnSaveReplacedEvent, &NoteReplaced> notesReplaced;

// What he has just kept goes only if he says so.
BvCloudSaveManager::CloudSaveResultState AskBeforeReplacing(const framework::SaveData& cloudSave) {
  using enum BvCloudSaveManager::CloudSaveResultState;
  const auto state = BvCloudSaveManager::CheckIfAutoApply(cloudSave);
  return state == ApplyCloudSave ? Equal : state;
}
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

// Before the backend knows him nothing can be sent, and what lies there may still be another one.
void BvCloudSaveManager::SendKeptSave() {
  isKept_ = true;
  isKeptSent_ = BvAuthentication::Instance().IsLogin();
  SaveDataHelper::Instance().UploadCloudSave();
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
  if (*isReplaced || isKeptSent_) return check_.End();
  const bool isOnline = engine::IsOnline();
  if (!isOnline || !CloudUpload::IsWanted() || !BvAuthentication::Instance().IsLogin()) return check_.End();
  SaveDataHelper::Instance().DownloadCloudSave(
      [self = engine::Ref(this)](const std::optional<framework::SaveData>& cloudSave) {
        if (self) self->check_.Compare(cloudSave, self->isKept_ ? &AskBeforeReplacing : &CheckIfAutoApply);
      });
}

}  // namespace game
