#include "game/cloudsave/GoogleCloudSaveManager.h"

#include "engine/base/Clock.h"
#include "framework/BvDebug.h"
#include "framework/SaveDataHelper.h"
#include "framework/SaveKeys.h"
#include "game/cloudsave/GooglePlayLogin.h"
#include "game/cloudsave/SaveExchange.h"
#include "game/cloudsave/UnwantedCopy.h"
#include "game/texts/LocalizationCultureInfo.h"

namespace game {
namespace {

using framework::BvDebug;
using framework::SaveDataHelper;
using platform::GamesService;

const UnwantedCopy unwantedAccountCopy{"UnwantedCopy.Account"};
// His other devices still have the town that he has deleted on this one, and go on making copies of it.
const UnwantedCopy unwantedTown{"UnwantedCopy.Town"};
void TakeTownBack() {
  unwantedTown.Forget();
}
const framework::Hears<OnSaveReplacedEvent, &TakeTownBack> takesTownBack;

// What he has deleted comes back only if he says so.
GoogleCloudSaveManager::CloudSaveResultState AskBeforeApplying(const framework::SaveData& cloudSave) {
  using enum GoogleCloudSaveManager::CloudSaveResultState;
  const auto state = GoogleCloudSaveManager::CheckIfAutoApply(cloudSave);
  return state == ApplyCloudSave ? Equal : state;
}

GamesService::Update Describe() {
  const engine::DateTime now = engine::Clock::UtcNow();
  const engine::DateTime first =
      SaveDataHelper::Instance().GetDateTime(framework::SaveKeys::FIRST_LAUNCH_DATE_TIME, now);
  const std::string date = LocalizationCultureInfo::GetCurrentCultureInfo().Format(now);
  return {.playedTime = now - first, .description = engine::Format("Saved gameat {0}", date)};
}

}  // namespace

void GoogleCloudSaveManager::Initialize() {
  framework::EventCenter::RegisterEvent<framework::OnSaveFinishEvent>(
      {this, [this](auto&) { OnSaveDataHelperFinish(); }});
}

// ---- uploads

void GoogleCloudSaveManager::UploadCloudSave(float delayTime) {
  if (!hasNewClientData_ || !isCopyKnown_ || !CloudUpload::IsDue(IsAppLaunchChecking())) return;
  if (!GooglePlayLogin::Instance().IsLogin()) return;
  BvDebug::Log("GoogleCloudSaveManager.UploadCloudSave: start...");
  upload_.Start(delayTime, engine::Callback<>::To<&GoogleCloudSaveManager::OpenForWriting>(this));
}

void GoogleCloudSaveManager::OpenForWriting() {
  GamesService::OpenWithAutomaticConflictResolution(
      GAME_SAVE, [self = engine::Ref(this)](Status status, const SavedGame& game) {
        if (self) self->OnCloudSaveOpenWhenUploading(status, game);
      });
}

void GoogleCloudSaveManager::OnCloudSaveOpenWhenUploading(Status status, const SavedGame& game) {
  if (status != Status::Success) {
    return BvDebug::LogErrorFormat("Google Cloud Save Open Failed: {0}", status);
  }
  GamesService::CommitUpdate(game, Describe(), SaveDataHelper::Instance().GetFullSaveData().Serialize(),
                             [self = engine::Ref(this)](Status written, const SavedGame&) {
                               if (self) self->OnSavedGameWritten(written);
                             });
}

// What failed is tried again when the game is left the next time.
void GoogleCloudSaveManager::OnSavedGameWritten(Status status) {
  if (status != Status::Success) {
    return BvDebug::LogErrorFormat("GoogleCloudManager Save Failed: {0}", status);
  }
  hasNewClientData_ = false;
  unwantedAccountCopy.Forget();
  BvDebug::Log("GoogleCloudManager Save Success");
}

void GoogleCloudSaveManager::ForgetCloudSave() {
  unwantedTown.Note();
  unwantedAccountCopy.Note();
  DeleteUnwanted();
  GamesService::AnswerNow();
}

void GoogleCloudSaveManager::DeleteUnwanted() {
  if (!GooglePlayLogin::Instance().IsLogin()) return;
  const auto note = [](Status status, const SavedGame&) {
    if (status == Status::Success) unwantedAccountCopy.Forget();
  };
  GamesService::OpenWithAutomaticConflictResolution(GAME_SAVE, [note](Status status, const SavedGame& game) {
    if (status == Status::Success) GamesService::CommitUpdate(game, {}, "", note);
  });
}

// ---- the check at the start

void GoogleCloudSaveManager::CheckCloudSave(LaunchCheck::OnConflict onConflict,
                                            LaunchCheck::OnAutoApply onAutoApply,
                                            LaunchCheck::Resolve onFinish) {
  check_.Begin(std::move(onConflict), std::move(onAutoApply), std::move(onFinish));
  if (unwantedAccountCopy.IsThere()) {
    isCopyKnown_ = true;
    DeleteUnwanted();
    return check_.End();
  }
  if (!CloudUpload::IsWanted() || !GooglePlayLogin::Instance().IsLogin()) return check_.End();
  GamesService::OpenWithAutomaticConflictResolution(
      GAME_SAVE, [self = engine::Ref(this)](Status status, const SavedGame& game) {
        if (self) self->OnCloudSaveOpenWhenChecking(status, game);
      });
}

void GoogleCloudSaveManager::OnCloudSaveOpenWhenChecking(Status status, const SavedGame& game) {
  if (status != Status::Success) {
    BvDebug::LogErrorFormat("Google Cloud Save Open Failed: {0}", status);
    return check_.End();
  }
  GamesService::ReadBinaryData(game, [self = engine::Ref(this)](Status read, const std::string& bytes) {
    if (self) self->OnCloudSaveDataRead(read, bytes);
  });
}

void GoogleCloudSaveManager::OnCloudSaveDataRead(Status status, const std::string& bytes) {
  isCopyKnown_ = status == Status::Success;
  if (!isCopyKnown_) BvDebug::LogErrorFormat("Google Cloud Save Read Failed: {0}", status);
  const bool hasCopy = isCopyKnown_ && !bytes.empty();
  check_.Compare(hasCopy ? std::optional(framework::SaveData(bytes)) : std::nullopt,
                 unwantedTown.IsThere() ? &AskBeforeApplying : &CheckIfAutoApply);
}

}  // namespace game
