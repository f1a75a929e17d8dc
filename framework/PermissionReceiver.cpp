/*
 * Turns the device's answers about permissions into events, so that listeners need not know this
 * component. Each handler posts one event of its own type.
 */
#include "framework/PermissionReceiver.h"

#include "framework/EventCenter.h"

namespace framework {

engine::HandlerList PermissionReceiver::Handlers() {
  // A method is offered as a handler only when it is listed here, so a new one has to be added.
  return engine::Handlers<&PermissionReceiver::OnAudioRecordingPermissionGranted,
                          &PermissionReceiver::OnStoragePermissionGranted,
                          &PermissionReceiver::OnNotificationPermissionGranted>();
}

// A refusal is posted as well, so listeners have to look at isSuccess.
void PermissionReceiver::OnAudioRecordingPermissionGranted(bool isSuccess) {
  EventCenter::PostEvent(OnAudioRecordingPermissionGrantedEvent{.isSuccess = isSuccess});
}

void PermissionReceiver::OnStoragePermissionGranted(bool isSuccess) {
  EventCenter::PostEvent(OnStoragePermissionGrantedEvent{.isSuccess = isSuccess});
}

void PermissionReceiver::OnNotificationPermissionGranted(bool isSuccess) {
  EventCenter::PostEvent(OnNotificationPermissionGrantedEvent{.isSuccess = isSuccess});
}

}  // namespace framework
