#include "game/cloudsave/GoogleCloudSaveManager.h"

#include "engine/base/Clock.h"
#include "engine/base/Preferences.h"
#include "framework/BvDebug.h"
#include "framework/GlobalContext.h"
#include "framework/SaveDataHelper.h"
#include "framework/SaveKeys.h"
#include "game/cloudsave/GooglePlayLogin.h"
#include "game/cloudsave/SaveExchange.h"
#include "game/cloudsave/UnwantedCopy.h"
#include "game/texts/LocalizationCultureInfo.h"

namespace game {
namespace {

using framework::BvDebug;
using framework::SaveData;
using framework::SaveDataHelper;
using platform::GamesService;

// His other devices still have the town that he has deleted on this one, and go on making copies of it.
const UnwantedCopy unwantedTown{"UnwantedCopy.Town"};

// What he has deleted comes back only if he says so. What he has begun since then is his.
GoogleCloudSaveManager::CloudSaveResultState AskBeforeApplying(const SaveData& cloudSave) {
  using enum GoogleCloudSaveManager::CloudSaveResultState;
  const auto state = GoogleCloudSaveManager::CheckIfAutoApply(cloudSave);
  const std::string game = DeletedGames::GameOf(SaveDataHelper::Instance().GetFullSaveData());
  const bool isOwnGame = !game.empty() && game == DeletedGames::GameOf(cloudSave);
  return state == ApplyCloudSave && !isOwnGame ? Equal : state;
}

// The copy that this device has taken, refused or written, or has at least as much as. All that a lost device
// had may be in any other.
constexpr std::string_view kKnownCopy = "KnownCopy.Account";
std::string NameOf(const GamesService::SavedGame& copy) {
  return std::to_string(copy.time.Ticks());
}
bool IsKnown(const GamesService::SavedGame& copy) {
  return engine::Preferences::GetText(kKnownCopy) == NameOf(copy);
}
void NoteKnown(const GamesService::SavedGame& copy) {
  engine::Preferences::SetText(kKnownCopy, NameOf(copy));
  engine::Preferences::Flush();
}
void ForgetKnown() {
  engine::Preferences::SetText(kKnownCopy, "none");
  engine::Preferences::Flush();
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
  framework::EventCenter::RegisterEvent<OnSaveReplacedEvent, &GoogleCloudSaveManager::TakeTownBack>(this);
}

// ---- uploads

void GoogleCloudSaveManager::UploadCloudSave(float delayTime) {
  if (!hasNewClientData_ || !CloudUpload::IsDue(IsAppLaunchChecking())) return;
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
  if (IsKnown(game)) return Commit(game);
  GamesService::ReadBinaryData(game, [self = engine::Ref(this), game](Status read, const std::string& bytes) {
    if (self) self->OnCloudSaveDataReadWhenUploading(read, game, bytes);
  });
}

// Another device has been here since. Of a copy that is ahead the next start asks.
void GoogleCloudSaveManager::OnCloudSaveDataReadWhenUploading(Status status, const SavedGame& game,
                                                              const std::string& bytes) {
  if (status != Status::Success) {
    return BvDebug::LogErrorFormat("Google Cloud Save Read Failed: {0}", status);
  }
  const SaveData copy = bytes.empty() ? SaveData() : SaveData(bytes);
  const bool isWanted = copy.CanDeserialize() && !deletedGames_.Has(copy, game.time) &&
                        SaveDataUltilities::HasAnyMore(copy, SaveDataHelper::Instance().GetFullSaveData());
  if (!isWanted) Commit(game);
}

void GoogleCloudSaveManager::Commit(const SavedGame& game) {
  GamesService::CommitUpdate(game, Describe(), SaveDataHelper::Instance().GetFullSaveData().Serialize(),
                             [self = engine::Ref(this)](Status status, const SavedGame& written) {
                               if (self) self->OnSavedGameWritten(status, written);
                             });
}

// What failed is tried again when the game is left the next time.
void GoogleCloudSaveManager::OnSavedGameWritten(Status status, const SavedGame& game) {
  if (status != Status::Success) {
    return BvDebug::LogErrorFormat("GoogleCloudManager Save Failed: {0}", status);
  }
  hasNewClientData_ = false;
  seen_ = game;
  NoteKnown(game);
  BvDebug::Log("GoogleCloudManager Save Success");
}

// ---- what the player has deleted

// Whatever lies there now goes. Only later there may be something else, and by the clock alone nobody could
// tell: the account's may be ahead of this device's.
void GoogleCloudSaveManager::ForgetCloudSave() {
  const SaveData own = SaveDataHelper::Instance().GetFullSaveData();
  const engine::DateTime now = engine::Clock::UtcNow();
  unwantedTown.Note();
  deletedGames_.Note(own, seen_ ? std::max(now, seen_->time) : now);
  if (!GooglePlayLogin::Instance().IsLogin()) return;
  GamesService::OpenWithAutomaticConflictResolution(
      GAME_SAVE, [self = engine::Ref(this), own](Status status, const SavedGame& game) {
        if (self && status == Status::Success) self->Delete(game, own, {});
      });
  GamesService::AnswerNow();
}

void GoogleCloudSaveManager::Delete(const SavedGame& game, const SaveData& copy,
                                    std::function<void()> whenDone) {
  GamesService::CommitUpdate(game, {}, "",
                             [self = engine::Ref(this), copy, whenDone](Status status, const SavedGame&) {
                               if (self && status == Status::Success) self->deletedGames_.Forget(copy);
                               if (self && whenDone) whenDone();
                             });
}

void GoogleCloudSaveManager::TakeTownBack() {
  unwantedTown.Forget();
  deletedGames_.Forget(SaveDataHelper::Instance().GetFullSaveData());
}

// ---- the check at the start

void GoogleCloudSaveManager::CacheLocalSaveData() {
  // Whoever was put back to an earlier save hasn't got all that was in his copy.
  if (framework::GlobalContext::IsFirstLaunch() || SaveDataHelper::Instance().WasDamaged()) ForgetKnown();
  check_.CacheLocalSaveData();
}

void GoogleCloudSaveManager::CheckCloudSave(LaunchCheck::OnConflict onConflict,
                                            LaunchCheck::OnAutoApply onAutoApply,
                                            LaunchCheck::Resolve onFinish) {
  check_.Begin(std::move(onConflict), std::move(onAutoApply), [this, onFinish = std::move(onFinish)] {
    // Whoever has switched copies off has agreed with none.
    if (seen_ && CloudUpload::IsWanted()) NoteKnown(*seen_);
    if (onFinish) onFinish();
  });
  const bool isOfUse = CloudUpload::IsWanted() || !deletedGames_.IsEmpty();
  if (!isOfUse || !GooglePlayLogin::Instance().IsLogin()) return check_.End();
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
  GamesService::ReadBinaryData(game, [self = engine::Ref(this), game](Status read, const std::string& bytes) {
    if (self) self->OnCloudSaveDataRead(read, game, bytes);
  });
}

void GoogleCloudSaveManager::OnCloudSaveDataRead(Status status, const SavedGame& game,
                                                 const std::string& bytes) {
  if (status != Status::Success) {
    BvDebug::LogErrorFormat("Google Cloud Save Read Failed: {0}", status);
    return check_.End();
  }
  const auto copy = !bytes.empty() ? std::optional(SaveData(bytes)) : std::nullopt;
  if (copy && deletedGames_.Has(*copy, game.time)) return Delete(game, *copy, [this] { check_.End(); });
  if (!CloudUpload::IsWanted()) return check_.End();  // he has switched it off meanwhile
  const bool isKnown = IsKnown(game);
  ForgetKnown();  // until the check is over: the game may end before the player has taken it
  // There is nothing to agree with where none lies, and it may be another account by now.
  seen_ = copy ? std::optional(game) : std::nullopt;
  check_.Compare(copy, unwantedTown.IsThere() ? &AskBeforeApplying : &CheckIfAutoApply, isKnown);
}

}  // namespace game
