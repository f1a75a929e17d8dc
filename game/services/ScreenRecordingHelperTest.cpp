/*
 * Checks when recording may be switched on and what is remembered of a video, with the Android
 * side played by scripted answers. SetPermissions fixes what the permission plugin reports, Answer
 * sends the player's reply, and the expectations then read the helper's state or the recorded
 * calls. Within a test the steps build on each other, because they share one helper.
 */
#include "framework/FrameworkTest.h"
#include "game/services/ScreenRecordingHelper.h"
#include "platform/AndroidBridge.h"

namespace game {
namespace {

using platform::AndroidBridge;

class ScreenRecordingHelperTest : public framework::FrameworkTest {
 protected:
  // The device asks the player, who answers by and by.
  void SetPermissions(bool hasAudio, bool hasStorage) {
    auto& permissions = AndroidBridge::Define("com.brimvel.corvex.utils.PermissionHelper");
    // Captured by value, since these answers are called after SetPermissions has returned.
    permissions.On("isAudioRecordingPermissionAllowed", [=] { return hasAudio; });
    permissions.On("isStoragePermissionAllowed", [=] { return hasStorage; });
    for (const char* question : {"checkAudioPermission", "checkStoragePermission"}) {
      // Asking does nothing by itself here, so the question stays open until the test calls
      // Answer.
      permissions.On(question, [] {});
    }
  }
  void Answer(const char* permission, bool isAllowed) {
    // "Storage" becomes OnStoragePermissionGranted. A refusal goes to the same handler and differs
    // only in its text, "0".
    AndroidBridge::SendMessage("CorvexReceiver", std::string("On") + permission + "PermissionGranted",
                               isAllowed ? "1" : "0");
    RunFrames();
  }
};

TEST_F(ScreenRecordingHelperTest, ItNeedsAPlaceForTheVideoButNotItsSound) {
  Start();
  auto& recorder = ScreenRecordingHelper::Instance();
  SetPermissions(false, true);
  platform::AndroidRecord calls;
  // Not enabled yet, so this must not reach the device.
  recorder.StartRecording();
  EXPECT_EQ(calls.Take(), "");
  recorder.EnableRecording(true);
  EXPECT_TRUE(recorder.IsEnabled());
  // With storage allowed, nothing is asked about sound: the exact text would show any further
  // call.
  EXPECT_EQ(calls.Take(),
            "PermissionHelper.isStoragePermissionAllowed()\nCorvex.enableScreenRecording(True)\n");
  recorder.EnableRecording(false);

  SetPermissions(false, false);
  recorder.EnableRecording(true);
  Answer("AudioRecording", false);
  // The refused sound leaves the storage question open; only the second refusal ends the asking,
  // with recording still off.
  EXPECT_TRUE(recorder.IsAsking());
  Answer("Storage", false);
  EXPECT_FALSE(recorder.IsEnabled());
  EXPECT_FALSE(recorder.IsAsking());
  recorder.EnableRecording(true);
  Answer("AudioRecording", true);
  Answer("Storage", true);
  EXPECT_TRUE(recorder.IsEnabled());
}

TEST_F(ScreenRecordingHelperTest, AnswersToOtherQuestionsSwitchNothingOn) {
  Start();
  auto& recorder = ScreenRecordingHelper::Instance();
  SetPermissions(true, false);
  recorder.EnableRecording(true);
  Answer("Storage", true);
  ASSERT_TRUE(recorder.IsEnabled());
  recorder.EnableRecording(false);
  // This grant comes when no question is open any more, so it must not undo the switching off.
  Answer("Storage", true);
  EXPECT_FALSE(recorder.IsEnabled());
}

TEST_F(ScreenRecordingHelperTest, RemembersTheLastVideoUntilItIsSaved) {
  Start();
  auto& recorder = ScreenRecordingHelper::Instance();
  recorder.EnableRecording(true);
  const auto tell = [&](const char* handler, const char* text) {
    AndroidBridge::SendMessage("CorvexReceiver", handler, text);
    RunFrames();
  };
  tell("OnScreenRecordingVideoAvailable", "/a/film");
  EXPECT_EQ(recorder.RecordedVideoFilePath(), "/a/film");
  EXPECT_TRUE(recorder.IsRecordedFileAvailable());
  recorder.SaveRecording("mine");
  EXPECT_FALSE(recorder.IsRecordedFileAvailable());
  // Saving takes away the availability at once, but the path stays until the device reports the
  // video as saved.
  EXPECT_EQ(recorder.RecordedVideoFilePath(), "/a/film");
  tell("OnScreenRecordingVideoSaved", "mine");
  EXPECT_EQ(recorder.RecordedVideoFilePath(), "");
  tell("OnScreenRecordingError", "full");
  EXPECT_EQ(recorder.CurrentError(), "full");
}

}  // namespace
}  // namespace game
