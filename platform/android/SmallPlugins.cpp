#include "platform/AndroidBridge.h"
#include "platform/Browser.h"
#include "platform/Diary.h"
#include "platform/android/Plugins.h"

namespace platform {

// A desktop has nothing that could vibrate.
void AddVibration() {
  AndroidBridge::Define("com.brimvel.corvex.vibration.VibrationPlugin")
      .On("hasVibrator", [] { return false; })
      .On("cancel", [] {});
}

void AddVideos() {
  AndroidBridge::Define("com.brimvel.corvex.utils.VideoUtilities")
      .On("playVideoURL", [](const std::string& address) { Browser::Open(address); })
      .On("playVideoFile", [](const std::string& path) { Browser::Show(path); });
}

// There is no store here that would take a review.
void AddReviews() {
  AndroidBridge::Define("com.brimvel.corvex.googleInAppReviews.GoogleInAppReviews").On("showReviews", [] {
    Diary::Write("review", {});
    AndroidBridge::SendMessage(kReceiver, "OnGoogleInAppReviewsFailed", "there is no store");
  });
}

}  // namespace platform
