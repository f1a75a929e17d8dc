#pragma once

#include <string>

#include "framework/Singleton.h"

namespace game {

// Films the game, once the player lets it: whether sound may be recorded is up to him, but the video needs a
// place to be kept.
class ScreenRecordingHelper : public framework::Singleton<ScreenRecordingHelper> {
 public:
  bool IsDeviceCapableOfScreenRecording() const;
  // May take until the player has answered the device's questions.
  void EnableRecording(bool enable);
  bool IsEnabled() const { return isEnabled_; }
  bool IsAsking() const { return audioRecordingPermissionRequested_ || storagePermissionRequested_; }

  // ---- nothing of this happens while it isn't enabled
  void StartRecording() const;
  void StopRecording() const;
  void PauseRecording() const;
  void ResumeRecording() const;
  // Under that name among the player's own videos.
  void SaveRecording(const std::string& filename);
  void DeleteRecording();
  bool IsRecording() const;

  // Of the last one that wasn't saved yet; empty when there is none.
  const std::string& RecordedVideoFilePath() const { return recordedVideoFilePath_; }
  bool IsRecordedFileAvailable() const { return isRecordedFileAvailable_; }
  const std::string& CurrentError() const { return currentError_; }

 protected:
  void Initialize() override;

 private:
  enum class PermissionType { Audio = 0, Storage = 1 };

  void SetEnabled(bool isEnabled);
  void CheckPermissions(PermissionType type);
  void OnAudioAnswered();
  void OnStorageAnswered(bool isAllowed);

  bool isEnabled_ = false;
  bool audioRecordingPermissionRequested_ = false;
  bool storagePermissionRequested_ = false;
  bool isRecordedFileAvailable_ = false;
  std::string recordedVideoFilePath_;
  std::string currentError_;
};

}  // namespace game
