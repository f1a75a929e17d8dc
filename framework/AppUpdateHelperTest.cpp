/*
 * Runs the update check in three ways: against a local backend, through the debugging entry, and
 * against hand-written replies. Each callback appends its own word to one string, so a test sees
 * which callbacks came and in what order, and std::exchange empties the string between steps. The
 * installed version is 1.4.11 throughout, and the released builds are measured against it.
 */
#include "engine/base/Device.h"
#include "framework/AlertViewHelper.h"
#include "framework/AppUpdateHelper.h"
#include "framework/FrameworkTest.h"
#include "framework/LocalBackend.h"
#include "platform/Browser.h"

namespace framework {
namespace {

using engine::Value;

// Keeps alerts until the test presses a button.
struct Alerts : engine::Object, IAlertView {
  // The accept and cancel callbacks of each alert, oldest first.
  std::deque<std::pair<std::function<void()>, std::function<void()>>> open;
  void ShowAlertView(const std::string&, const std::string&, const std::string&, std::function<void()> accept,
                     const std::string&, std::function<void()> cancel) override {
    open.emplace_back(std::move(accept), std::move(cancel));
  }
  // Answers the oldest alert, so one must be open. The entry is copied out and removed before its
  // callback runs, because that callback may show another alert and so change the queue.
  void Press(bool isAccepted) {
    const auto [accept, cancel] = open.front();
    open.pop_front();
    (isAccepted ? accept : cancel)();
  }
};

class AppUpdateHelperTest : public FrameworkTest {
 protected:
  AppUpdateHelperTest() { engine::Device::Current().applicationVersion = "1.4.11"; }

  AppUpdateHelper::Callback Note(const char* word) {
    return [this, word] { story += word; };
  }
  // With a popup of the game's own.
  void Check() {
    // Both update callbacks are given, so no alert is needed here. The two frames give the answer
    // time to arrive.
    AppUpdateHelper::Instance().CheckUpdate(Note("optional "), Note("forced "), Note("success "),
                                            Note("fail "), Note("late "));
    RunFrames(2);
  }
  static void Release(const char* build, bool isOptional, const char* lowestSystem = "0", int interval = 3) {
    LocalBackend::Get().Write("updates",
                              Value::Map{{GlobalContext::Environment().CurrentPlatform().appName,
                                          Value::Map{{"latestBuild", build},
                                                     {"isOptional", isOptional ? 1 : 0},
                                                     {"showUpdate", 1},
                                                     {"lowestSupportedSystemVersion", lowestSystem},
                                                     {"optionalReminderInterval", interval}}}});
  }

  std::string story;
};

TEST_F(AppUpdateHelperTest, AForcedUpdateReachesItsPopupAndAnOptionalOneCanBePutOff) {
  LocalBackend::Start(LocalBackend::Road::Direct);
  Start();
  Check();
  EXPECT_EQ(std::exchange(story, {}), "success ");
  Release("1.5", true);
  // With an interval of 3 the first check offers the update, the next three stay silent, the fifth
  // offers it again and the sixth is silent.
  for (int i = 0; i < 6; ++i) Check();
  EXPECT_EQ(std::exchange(story, {}), "optional success success success optional success ");
  // A forced update takes no notice of the interval: silent checks are still left over from the
  // optional one, yet both checks report it.
  Release("1.5.0", false);
  Check();
  Check();
  EXPECT_EQ(std::exchange(story, {}), "forced forced ");
  // The build equals the installed version, so even one marked as forced asks for nothing.
  Release("1.4.11", false);
  Check();
  EXPECT_EQ(std::exchange(story, {}), "success ");

  // Nobody is asked for a build that the device can't run.
  engine::Device& device = engine::Device::Current();
  device.system = engine::Device::System::Android;
  device.operatingSystem = "Android OS 6.0 / API-23 (MRA58K/1234)";
  // The lowest system is compared with the API level, here 23, and not with Android 6.0. So 24
  // shuts the device out and 23 lets it in.
  Release("2.0", false, "24");
  Check();
  Release("2.0", false, "23");
  Check();
  EXPECT_EQ(story, "success forced ");
}

TEST_F(AppUpdateHelperTest, WithoutAPopupTheDeviceAsks) {
  Start();
  Alerts alerts;
  AlertViewHelper::Instance().SetAlertViewAdapter(&alerts);
  std::string opened;
  platform::Browser::SetOpener([&](const std::string& address) {
    opened += address + " ";
    return true;
  });
  // The address is stored percent-encoded and must reach the browser decoded.
  GlobalContext::Environment().android.storeUrl = "https%3A%2F%2Fstore.example";

  AppUpdateHelper& updates = AppUpdateHelper::Instance();
  // An interval of 0 leaves no silent checks, so the second call offers the update again at once.
  updates.TestAppUpdate("2.0", 1, 1, 0, "0", Note("success "));
  alerts.Press(false);
  updates.TestAppUpdate("2.0", 1, 1, 0, "0", Note("success "));
  alerts.Press(true);
  EXPECT_EQ(std::exchange(story, {}), "success success ");
  EXPECT_EQ(std::exchange(opened, {}), "https://store.example ");

  // Nobody gets past a forced update: each press opens the store and the alert comes back. After
  // two presses one alert is still open, and success was never reported.
  updates.TestAppUpdate("2.0", 0, 1, 0, "0", Note("success "));
  alerts.Press(true);
  alerts.Press(true);
  EXPECT_EQ(alerts.open.size(), 1u);
  EXPECT_EQ(opened, "https://store.example https://store.example ");
  EXPECT_EQ(story, "");
}

TEST_F(AppUpdateHelperTest, WhateverIsNoAnswerIsAFailure) {
  Start();
  const std::string app =
      "dataType=applications;;;dataValue=key=" + GlobalContext::Environment().CurrentPlatform().appName + ";";
  // In turn: no data at all, an empty reply, another app's entry, a key without a value, a key
  // given twice, missing fields, and a build that is no number.
  for (const std::string& reply : std::initializer_list<std::string>{
           "<html>", "", "dataType=applications;;;dataValue=key=other;latestBuild=9.9", app + "latestBuild",
           app + "latestBuild=9.9;latestBuild=9.8", app + "latestBuild=9.9",
           app + "latestBuild=new;isOptional=0;showUpdate=1;lowestSupportedSystemVersion=0;"
                 "optionalReminderInterval=0"}) {
    backend = [&](const auto&) { return reply; };
    Check();
    EXPECT_EQ(std::exchange(story, {}), "fail ") << reply;
  }
  backend = nullptr;
  Check();
  EXPECT_EQ(story, "fail ");
}

}  // namespace
}  // namespace framework
