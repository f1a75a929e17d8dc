#pragma once

#include "engine/scene/Component.h"
#include "framework/Event.h"

namespace framework {

struct OnAudioRecordingPermissionGrantedEvent : IEventWithData {
  bool isSuccess = false;
};
struct OnStoragePermissionGrantedEvent : IEventWithData {
  bool isSuccess = false;
};
struct OnNotificationPermissionGrantedEvent : IEventWithData {
  bool isSuccess = false;
};

// Passes on what the player answered when the device asked. Belongs on GlobalContext's ReceiverAnchor.
class PermissionReceiver : public engine::Component {
 public:
  static engine::FieldList<PermissionReceiver> Fields() { return {}; }
  static engine::HandlerList Handlers();

  void OnAudioRecordingPermissionGranted(bool isSuccess);
  void OnStoragePermissionGranted(bool isSuccess);
  void OnNotificationPermissionGranted(bool isSuccess);
};

}  // namespace framework
