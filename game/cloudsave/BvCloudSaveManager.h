#pragma once

#include "framework/Singleton.h"
#include "game/cloudsave/CloudUpload.h"
#include "game/cloudsave/LaunchCheck.h"
#include "game/cloudsave/SaveDataUltilities.h"

namespace game {

// The copy of the save at the maker's backend, which belongs to this device.
class BvCloudSaveManager : public framework::Singleton<BvCloudSaveManager> {
 public:
  // Which save is to be kept. Equal ones are for the player to choose from.
  enum class CloudSaveResultState { ApplyCloudSave = 0, ApplyLocal = 1, Equal = 2 };

  // After some seconds, if the player wants copies. Logs him in first if need be.
  void UploadCloudSave(float delayTime);

  // For whoever was asked about another save, and goes on with this device's.
  void SendKeptSave();

  // For whoever deletes his save: the copy goes too, at a later start if need be.
  void ForgetCloudSave();

  // ---- the check at the start, whether the copy is ahead of this device's save
  void CacheLocalSaveData() { check_.CacheLocalSaveData(); }
  void CheckCloudSave(LaunchCheck::OnConflict onConflict, LaunchCheck::OnAutoApply onAutoApply,
                      LaunchCheck::Resolve onFinish);
  static CloudSaveResultState CheckIfAutoApply(const framework::SaveData& cloudSave) {
    return SaveDataUltilities::CompareWithCopy<CloudSaveResultState>(cloudSave);
  }
  bool IsAppLaunchChecking() const { return check_.IsRunning(); }

 private:
  static void DeleteUnwanted();

  LaunchCheck check_;
  CloudUpload upload_;
  bool isKept_ = false;  // by the player, in this run
  bool isKeptSent_ = false;
};

}  // namespace game
