/*
 * Checks the alerts from the helper down to a simulated Android presenter, which records what is
 * shown and gives the answers. Answers reach the callbacks only when frames run, so the tests call
 * RunFrames before they look at the result.
 */
#include "framework/FrameworkTest.h"
#include "game/services/NativeAlertView.h"
#include "platform/AndroidAlerts.h"
#include "platform/AndroidBridge.h"

namespace game {
namespace {

using NativeAlertViewTest = framework::FrameworkTest;

// Both alerts are answered with false. The one with two buttons then runs its cancel callback,
// while the one with a single button still runs the callback of OK.
TEST_F(NativeAlertViewTest, WhatThePlayerPressesReachesWhoeverAsked) {
  std::string story;
  platform::AndroidAlerts::SetPresenter([&](const platform::AndroidAlert& alert, const auto& answer) {
    story +=
        alert.title + "/" + alert.message + "/" + alert.acceptButtonText + "/" + alert.cancelButtonText + " ";
    answer(false);
  });
  NativeAlertView::Instance().Init();
  auto& alerts = framework::AlertViewHelper::Instance();
  alerts.ShowAlertView(
      "Title", "Text", "Yes", [&] { story += "yes "; }, "No", [&] { story += "no "; });
  alerts.ShowAlertView("Title", "Text", "OK", [&] { story += "ok "; });
  // Nothing has been called back yet: only the texts are in the story.
  EXPECT_EQ(std::exchange(story, {}), "Title/Text/Yes/No Title/Text/OK/ ");
  RunFrames();
  EXPECT_EQ(story, "no ok ");
}

// Two equal notices give one alert and two callbacks.
TEST_F(NativeAlertViewTest, WhatIsOnlyToBeNotedIsShownOnceForAllWhoTellIt) {
  platform::AndroidAlerts::Answer note;
  int shownNum = 0;
  platform::AndroidAlerts::SetPresenter([&](const auto&, const auto& answer) {
    ++shownNum;
    note = answer;
  });
  NativeAlertView::Instance().Init();
  std::string story;
  const auto tell = [&](const char* message) {
    framework::AlertViewHelper::Instance().ShowAlertView("Title", message, "OK", [&] { story += "noted "; });
  };
  tell("Text");
  tell("Text");
  EXPECT_EQ(shownNum, 1);
  note(true);
  RunFrames();
  EXPECT_EQ(story, "noted noted ");
  // The first alert was answered, so the same text is shown anew; with the other text that makes 1
  // + 2 alerts.
  tell("Text");
  tell("Another text");
  EXPECT_EQ(shownNum, 3);
}

// Without the data class the call returns normally and leaves the title and message in the log.
TEST_F(NativeAlertViewTest, ADeviceWithoutAlertsIsNoFailureOfTheCaller) {
  NativeAlertView::Instance().Init();
  platform::AndroidBridge::Remove("com.brimvel.corvex.alertview.AlertViewPluginData");
  framework::AlertViewHelper::Instance().ShowAlertView("Title", "Text", "OK");
  EXPECT_NE(TakeLog().find("There are no alerts on this device: Title: Text"), std::string::npos);
}

}  // namespace
}  // namespace game
