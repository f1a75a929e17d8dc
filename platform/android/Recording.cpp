/*
 * Records the screen into one film file in the cache folder and copies it to the player's videos
 * on request. The game must enable recording before Start makes a camera through the function
 * given to SetCamera; Stop lets go of the camera and reports the film, and Keep saves it under a
 * name. Results and failures reach the game as messages to the receiver object.
 */
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/PerRun.h"
#include "platform/AndroidBridge.h"
#include "platform/AndroidRecorder.h"
#include "platform/Browser.h"
#include "platform/Diary.h"
#include "platform/PlayerFolders.h"
#include "platform/android/Plugins.h"

namespace platform {
namespace {

using engine::Files;

struct State {
  AndroidRecorder::MakeCamera make;
  // Set exactly while a recording exists, paused or not; isRecording asks for nothing else.
  std::unique_ptr<IScreenCamera> camera;
  bool isEnabled = false;
};
engine::PerRun<State> state;

std::string FilmPath() {
  return Files::Join(engine::Folders::Cache(), "film.avi");
}

void Tell(const char* handler, const std::string& text) {
  AndroidBridge::SendMessage(kReceiver, handler, text);
}

void Enable(bool isEnabled) {
  state->isEnabled = isEnabled;
  // Ends a running recording without a word to the game, unlike Stop.
  if (!isEnabled) state->camera.reset();
}

void Start() {
  if (!state->make || !state->isEnabled || state->camera) return;
  try {
    Files::MakeFolder(engine::Folders::Cache());
    // If this throws, the camera stays null, so the game hears of the error and can start again.
    state->camera = state->make(FilmPath());
    Tell("OnScreenStartRecordingPromptEnabled", "1");
  } catch (const std::exception& failure) {
    Tell("OnScreenRecordingError", failure.what());
  }
}

void Stop() {
  if (!state->camera) return;
  // The camera goes before the message, so isRecording is already false when the game hears of the
  // video.
  state->camera.reset();
  Tell("OnScreenRecordingVideoAvailable", FilmPath());
}

void SetRunning(bool isRunning) {
  if (state->camera) state->camera->SetRunning(isRunning);
}

void Keep(const std::string& name) {
  Tell("OnScreenRecordingVideoSaving", {});
  try {
    // Without a slash, rfind gives npos, and adding 1 wraps it to 0, so the whole name stays.
    // "a/b/film.avi" becomes "film.avi".
    const std::string plainName = name.substr(name.rfind('/') + 1);
    const std::string path = Files::Join(PlayerFolders::Videos(), plainName);
    // Without an opener nothing is copied and the Diary notes the path instead; the game is told
    // of success either way.
    if (Browser::HasOpener()) {
      Files::Write(path, Files::ReadBytes(FilmPath()));
    } else {
      Diary::Write("film", {{"path", path}});
    }
    Tell("OnScreenRecordingVideoSaved", plainName);
  } catch (const std::exception& failure) {
    Tell("OnScreenRecordingError", failure.what());
  }
}

}  // namespace

void AndroidRecorder::SetCamera(MakeCamera make) {
  state->make = std::move(make);
}

void AddRecording() {
  AndroidBridge::Define("com.brimvel.corvex.Corvex").On("enableScreenRecording", &Enable);
  AndroidBridge::Define("com.brimvel.corvex.screenrecording.ScreenRecordingEngineInterface")
      .On("isDeviceCapableOfRecordingVideo", [] { return static_cast<bool>(state->make); })
      .On("startRecording", &Start)
      .On("stopRecording", &Stop)
      .On("pauseRecording", [] { SetRunning(false); })
      .On("resumeRecording", [] { SetRunning(true); })
      .On("isRecording", [] { return state->camera != nullptr; })
      .On("saveRecording", &Keep)
      .On("deleteCurrentVideo", [] { Files::Delete(FilmPath()); });
}

}  // namespace platform
