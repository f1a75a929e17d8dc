#pragma once

#include "framework/Singleton.h"

namespace framework {

// What the player lets the app do. The answers to the questions are the events of PermissionReceiver.h.
class PermissionHelper : public Singleton<PermissionHelper> {
 public:
  bool IsStoragePermissionAllowed() const;
  bool IsAudioRecordingPermissionAllowed() const;
  void CheckStoragePermission() const;
  void CheckAudioPermission() const;
};

}  // namespace framework
