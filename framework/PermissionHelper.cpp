/*
 * Carries questions about permissions to the Android side through one shared plugin object. Ask
 * brings an answer back at once; Tell returns nothing, and what the player decides comes later as
 * an event.
 */
#include "framework/PermissionHelper.h"

#include "framework/AndroidPlugin.h"

namespace framework {
namespace {

// The class and its methods are named by text, which the compiler can't check: a name changed on
// the Java side has to be changed here too.
constexpr AndroidPlugin kPermissions("com.brimvel.corvex.utils.PermissionHelper");

}  // namespace

bool PermissionHelper::IsStoragePermissionAllowed() const {
  return kPermissions.Ask("isStoragePermissionAllowed", true,
                          "IsStoragePermissionAllowed: PermissionPlugin=null");
}

bool PermissionHelper::IsAudioRecordingPermissionAllowed() const {
  return kPermissions.Ask("isAudioRecordingPermissionAllowed", true,
                          "IsAudioRecordingPermissionAllowed: PermissionPlugin=null");
}

void PermissionHelper::CheckStoragePermission() const {
  kPermissions.Tell("checkStoragePermission", "CheckStoragePermission: PermissionPlugin=null");
}

void PermissionHelper::CheckAudioPermission() const {
  kPermissions.Tell("checkAudioPermission", "CheckAudioPermission: PermissionPlugin=null");
}

}  // namespace framework
