/*
 * Answers all the game's questions about permissions from a single switch, which SetAllowed turns
 * for every kind at once.
 */
#include "engine/base/PerRun.h"
#include "platform/AndroidBridge.h"
#include "platform/AndroidPermissions.h"
#include "platform/android/Plugins.h"

namespace platform {
namespace {

engine::PerRun<bool> areRefused;

}  // namespace

void AndroidPermissions::SetAllowed(bool isAllowed) {
  *areRefused = !isAllowed;
}

void AddPermissions() {
  AndroidObject& helper = AndroidBridge::Define("com.brimvel.corvex.utils.PermissionHelper");
  for (const std::string kind : {"Storage", "AudioRecording", "Notification"}) {
    // The names differ for one kind: "AudioRecording" gives isAudioRecordingPermissionAllowed and
    // OnAudioRecordingPermissionGranted, but checkAudioPermission. The message is sent on refusal
    // too, with "0".
    helper.On("is" + kind + "PermissionAllowed", [] { return !*areRefused; });
    const std::string question = kind == "AudioRecording" ? "Audio" : kind;
    helper.On("check" + question + "Permission", [kind] {
      AndroidBridge::SendMessage(kReceiver, "On" + kind + "PermissionGranted", *areRefused ? "0" : "1");
    });
  }
}

}  // namespace platform
