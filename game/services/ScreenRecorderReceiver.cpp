#include "game/services/ScreenRecorderReceiver.h"

#include "framework/EventCenter.h"

namespace game {

using framework::EventCenter;

engine::HandlerList ScreenRecorderReceiver::Handlers() {
  using Receiver = ScreenRecorderReceiver;
  return engine::Handlers<&Receiver::OnScreenStartRecordingPromptEnabled,
                          &Receiver::OnScreenRecordingVideoAvailable, &Receiver::OnScreenRecordingVideoSaving,
                          &Receiver::OnScreenRecordingVideoSaved, &Receiver::OnScreenRecordingError>();
}

void ScreenRecorderReceiver::OnScreenStartRecordingPromptEnabled(bool isEnabled) {
  EventCenter::PostEvent(OnScreenStartRecordingPromptEnabledEvent{.isEnabled = isEnabled});
}

void ScreenRecorderReceiver::OnScreenRecordingVideoAvailable(const std::string& path) {
  EventCenter::PostEvent(OnScreenRecordingVideoAvailableEvent{.videoFilePath = path});
}

void ScreenRecorderReceiver::OnScreenRecordingVideoSaving(const std::string&) {
  EventCenter::PostEvent<OnScreenRecordingVideoSavingEvent>();
}

void ScreenRecorderReceiver::OnScreenRecordingVideoSaved(const std::string& filename) {
  EventCenter::PostEvent(OnScreenRecordingVideoSavedEvent{.filename = filename});
}

void ScreenRecorderReceiver::OnScreenRecordingError(const std::string& error) {
  EventCenter::PostEvent(OnScreenRecordingErrorEvent{.error = error});
}

}  // namespace game
