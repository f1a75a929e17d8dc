/*
 * Films the screen with a running clock and hands the film to the share dialog. Begin starts a
 * task that waits for the player's permission, records and stops by itself at the time limit.
 * Stopping only asks the recorder to finish; the film or an error comes later as an event, and
 * either one leads to End, which cleans up.
 */
#include "game/hud/RecordingSign.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/hud/Sharing.h"
#include "game/services/ScreenRecorderReceiver.h"
#include "game/services/ScreenRecordingHelper.h"
#include "game/services/ShareHelper.h"
#include "game/texts/LocalizationHelperBase.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<RecordingSign> registeredRecordingSign;

constexpr double kMostSecondsToAsk = 60;  // whoever hasn't answered the device by then doesn't want to
constexpr int kMostSeconds = 5 * 60;

}  // namespace

void RecordingSign::OnStart() {
  EventCenter::RegisterEvent<OnScreenRecordingVideoAvailableEvent, &RecordingSign::Share>(this);
  EventCenter::RegisterEvent<OnScreenRecordingErrorEvent>({this, [this](auto&) {
                                                             End();
                                                             Sharing::TellOfFailure();
                                                           }});
}

bool RecordingSign::Begin() {
  if (!ScreenRecordingHelper::Instance().IsDeviceCapableOfScreenRecording()) return false;
  // While a task is held, a second call starts no other and still returns true.
  if (!recording_) StartTask(recording_, Record());
  return true;
}

engine::FrameTask RecordingSign::Record() {
  ScreenRecordingHelper& recorder = ScreenRecordingHelper::Instance();
  recorder.EnableRecording(true);
  // Looks twice a second, so at most 120 times.
  for (double waited = 0; recorder.IsAsking() && waited < kMostSecondsToAsk; waited += 0.5) {
    co_await engine::RealSeconds(0.5);
  }
  recorder.StartRecording();
  // The recorder may not have started, for instance after a refusal; then the sign never appears.
  if (!recorder.IsRecording()) co_return;
  sign->SetActive(true);
  for (int seconds = 0; seconds < kMostSeconds; ++seconds) {
    // After 125 seconds it reads 2:05; the last value before the stop at 300 is 4:59.
    time->Text = engine::Format("{0}:{1:00}", seconds / 60, seconds % 60);
    co_await engine::RealSeconds(1);
  }
  OnClickStop();
}

void RecordingSign::OnClickStop() {
  // The sign goes at once, without waiting for the film to be ready.
  sign->SetActive(false);
  ScreenRecordingHelper::Instance().StopRecording();
}

void RecordingSign::Share(OnScreenRecordingVideoAvailableEvent& event) {
  End();
  ShareHelper::Instance().ShowShareVideo(LocalizationHelperBase::GetText("ShareMessage"),
                                         event.videoFilePath);
}

void RecordingSign::End() {
  sign->SetActive(false);
  StopTask(recording_);
  ScreenRecordingHelper::Instance().EnableRecording(false);
}

}  // namespace game
