#include "game/services/ScreenRecordingHelper.h"

#include <utility>

#include "framework/AndroidPlugin.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "framework/PermissionHelper.h"
#include "framework/PermissionReceiver.h"
#include "game/services/ScreenRecorderReceiver.h"

namespace game {
namespace {

using framework::EventCenter;
using framework::PermissionHelper;

constexpr framework::AndroidPlugin kCorvex("com.brimvel.corvex.Corvex");
constexpr framework::AndroidPlugin kRecorder(
    "com.brimvel.corvex.screenrecording.ScreenRecordingEngineInterface");

}  // namespace

void ScreenRecordingHelper::Initialize() {
  engine::SceneObject& anchor = framework::GlobalContext::Instance()->ReceiverAnchor();
  anchor.Add<ScreenRecorderReceiver>();
  anchor.Add<framework::PermissionReceiver>();
  EventCenter::RegisterEvent<framework::OnAudioRecordingPermissionGrantedEvent>(
      {this, [this](auto&) { OnAudioAnswered(); }});
  EventCenter::RegisterEvent<framework::OnStoragePermissionGrantedEvent>(
      {this, [this](auto& event) { OnStorageAnswered(event.isSuccess); }});
  EventCenter::RegisterEvent<OnScreenRecordingVideoAvailableEvent>({this, [this](auto& event) {
                                                                      isRecordedFileAvailable_ = true;
                                                                      recordedVideoFilePath_ =
                                                                          event.videoFilePath;
                                                                    }});
  EventCenter::RegisterEvent<OnScreenRecordingVideoSavedEvent>(
      {this, [this](auto&) { recordedVideoFilePath_.clear(); }});
  EventCenter::RegisterEvent<OnScreenRecordingErrorEvent>(
      {this, [this](auto& event) { currentError_ = event.error; }});
}

// ---- whether it may

void ScreenRecordingHelper::SetEnabled(bool isEnabled) {
  isEnabled_ = isEnabled;
  kCorvex.Tell("enableScreenRecording", "EnablePlugin: CorvexPlugin=null", isEnabled);
}

void ScreenRecordingHelper::EnableRecording(bool enable) {
  audioRecordingPermissionRequested_ = false;
  storagePermissionRequested_ = false;
  if (!enable || PermissionHelper::Instance().IsStoragePermissionAllowed()) return SetEnabled(enable);
  CheckPermissions(PermissionType::Audio);
}

void ScreenRecordingHelper::CheckPermissions(PermissionType type) {
  const PermissionHelper& permissions = PermissionHelper::Instance();
  if (type == PermissionType::Audio && !permissions.IsAudioRecordingPermissionAllowed()) {
    audioRecordingPermissionRequested_ = true;
    permissions.CheckAudioPermission();
  } else if (permissions.IsStoragePermissionAllowed()) {
    SetEnabled(true);
  } else {
    storagePermissionRequested_ = true;
    permissions.CheckStoragePermission();
  }
}

// Others ask the player the same: each answer counts for one question only.
void ScreenRecordingHelper::OnAudioAnswered() {
  if (std::exchange(audioRecordingPermissionRequested_, false)) CheckPermissions(PermissionType::Storage);
}

void ScreenRecordingHelper::OnStorageAnswered(bool isAllowed) {
  if (std::exchange(storagePermissionRequested_, false) && isAllowed) SetEnabled(true);
}

// ---- recording

bool ScreenRecordingHelper::IsDeviceCapableOfScreenRecording() const {
  return kRecorder.Ask("isDeviceCapableOfRecordingVideo", false,
                       "IsDeviceCapableOfScreenRecording: Plugin=null");
}

void ScreenRecordingHelper::StartRecording() const {
  if (isEnabled_) kRecorder.Tell("startRecording", "StartRecording: Plugin=null");
}

void ScreenRecordingHelper::StopRecording() const {
  if (isEnabled_) kRecorder.Tell("stopRecording", "StopRecording: Plugin=null");
}

void ScreenRecordingHelper::PauseRecording() const {
  if (isEnabled_) kRecorder.Tell("pauseRecording", "PauseRecording: Plugin=null");
}

void ScreenRecordingHelper::ResumeRecording() const {
  if (isEnabled_) kRecorder.Tell("resumeRecording", "ResumeRecording: Plugin=null");
}

void ScreenRecordingHelper::SaveRecording(const std::string& filename) {
  if (!isEnabled_) return;
  kRecorder.Tell("saveRecording", "SaveRecording: Plugin=null", filename);
  isRecordedFileAvailable_ = false;
}

void ScreenRecordingHelper::DeleteRecording() {
  if (!isEnabled_) return;
  kRecorder.Tell("deleteCurrentVideo", "DeleteRecording: Plugin=null");
  isRecordedFileAvailable_ = false;
}

bool ScreenRecordingHelper::IsRecording() const {
  return isEnabled_ && kRecorder.Ask("isRecording", false, "IsRecording: Plugin=null");
}

}  // namespace game
