#include "platform/AndroidBridge.h"
#include "platform/android/Plugins.h"

namespace platform {

// On this machine the game may do all that it asks for.
void AddPermissions() {
  AndroidObject& helper = AndroidBridge::Define("com.brimvel.corvex.utils.PermissionHelper");
  for (const std::string kind : {"Storage", "AudioRecording", "Notification"}) {
    helper.On("is" + kind + "PermissionAllowed", [] { return true; });
    const std::string question = kind == "AudioRecording" ? "Audio" : kind;
    helper.On("check" + question + "Permission",
              [kind] { AndroidBridge::SendMessage(kReceiver, "On" + kind + "PermissionGranted", "1"); });
  }
}

}  // namespace platform
