#pragma once

#include "engine/scene/Component.h"
#include "framework/Event.h"

namespace game {

// The device has asked the player whether the game may film itself, and he has seen the question.
struct OnScreenStartRecordingPromptEnabledEvent : framework::IEventWithData {
  bool isEnabled = false;
};
struct OnScreenRecordingVideoAvailableEvent : framework::IEventWithData {
  std::string videoFilePath;
};
struct OnScreenRecordingVideoSavingEvent : framework::IEvent {};
struct OnScreenRecordingVideoSavedEvent : framework::IEventWithData {
  std::string filename;
};
struct OnScreenRecordingErrorEvent : framework::IEventWithData {
  std::string error;
};

// Hears the plugin for recording, which sends to GlobalContext's ReceiverAnchor.
class ScreenRecorderReceiver : public engine::Component {
 public:
  static engine::FieldList<ScreenRecorderReceiver> Fields() { return {}; }
  static engine::HandlerList Handlers();

  void OnScreenStartRecordingPromptEnabled(bool isEnabled);
  void OnScreenRecordingVideoAvailable(const std::string& path);
  void OnScreenRecordingVideoSaving(const std::string&);
  void OnScreenRecordingVideoSaved(const std::string& filename);
  void OnScreenRecordingError(const std::string& error);
};

}  // namespace game
