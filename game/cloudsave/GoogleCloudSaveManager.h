#pragma once

#include "framework/Singleton.h"
#include "game/cloudsave/CloudUpload.h"
#include "game/cloudsave/DeletedGames.h"
#include "game/cloudsave/LaunchCheck.h"
#include "game/cloudsave/SaveDataUltilities.h"
#include "platform/GamesService.h"

namespace game {

// The copy of the save in the player's games account, which all of his devices share.
class GoogleCloudSaveManager : public framework::Singleton<GoogleCloudSaveManager> {
 public:
  // Which save is to be kept. Equal ones are for the player to choose from.
  enum class CloudSaveResultState { ApplyLocal = -1, Equal = 0, ApplyCloudSave = 1 };

  static constexpr const char* GAME_SAVE = "GameSave";

  // After some seconds, if the player wants copies, is signed in, and anything was saved since the last one.
  void UploadCloudSave(float delayTime);
  // For whoever deletes his save: the copy goes too, at a later start if need be.
  void ForgetCloudSave();

  // ---- the check at the start, whether the copy is ahead of this device's save
  void CacheLocalSaveData();
  void CheckCloudSave(LaunchCheck::OnConflict onConflict, LaunchCheck::OnAutoApply onAutoApply,
                      LaunchCheck::Resolve onFinish);
  static CloudSaveResultState CheckIfAutoApply(const framework::SaveData& cloudSave) {
    return SaveDataUltilities::CompareWithCopy<CloudSaveResultState>(cloudSave);
  }
  bool IsAppLaunchChecking() const { return check_.IsRunning(); }

 protected:
  void Initialize() override;

 private:
  using Status = platform::GamesService::RequestStatus;
  using SavedGame = platform::GamesService::SavedGame;

  void Delete(const SavedGame& game, const framework::SaveData& copy, std::function<void()> whenDone);
  void TakeTownBack();
  void OnSaveDataHelperFinish() { hasNewClientData_ = true; }
  void OpenForWriting();
  void OnCloudSaveOpenWhenUploading(Status status, const SavedGame& game);
  void OnCloudSaveDataReadWhenUploading(Status status, const SavedGame& game, const std::string& bytes);
  void Commit(const SavedGame& game);
  void OnSavedGameWritten(Status status, const SavedGame& game);
  void OnCloudSaveOpenWhenChecking(Status status, const SavedGame& game);
  void OnCloudSaveDataRead(Status status, const SavedGame& game, const std::string& bytes);

  LaunchCheck check_{/*isShared=*/true};
  CloudUpload upload_;
  bool hasNewClientData_ = false;
  DeletedGames deletedGames_;
  std::optional<SavedGame> seen_;  // the newest copy that this run knows of
};

}  // namespace game
