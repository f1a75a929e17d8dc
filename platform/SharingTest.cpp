/*
 * Shares a picture through the Android bridge and checks what the receiver hears, which files
 * appear and what the browser is asked to open. The fixture points the environment at scratch
 * folders, so the real home of whoever runs the tests stays untouched.
 */
#include <gtest/gtest.h>

#include <cstdlib>

#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/scene/Component.h"
#include "engine/scene/Frame.h"
#include "platform/AndroidBridge.h"
#include "platform/Browser.h"
#include "platform/Diary.h"

namespace platform {
namespace {

// Gathers the answers by appending, so a second answer to one call would spoil the comparison.
struct Receiver : engine::Component {
  std::string heard;
  static engine::FieldList<Receiver> Fields() { return {}; }
  static engine::HandlerList Handlers() { return engine::Handlers<&Receiver::OnShareScreenComplete>(); }
  void OnShareScreenComplete(const std::string& text) { heard += text; }
};

class SharingTest : public testing::Test {
 protected:
  SharingTest() {
    setenv("HOME", folders_.Path().c_str(), 1);
    // The settings folder is the home folder itself here, so "user-dirs.dirs" is looked for
    // directly in it and not in ".config".
    setenv("XDG_CONFIG_HOME", folders_.Path().c_str(), 1);
  }
  ~SharingTest() override {
    // An empty home_ means that there was nothing to restore.
    home_.empty() ? unsetenv("HOME") : setenv("HOME", home_.c_str(), 1);
    unsetenv("XDG_CONFIG_HOME");
    engine::Frame::End();
  }
  std::string Share(const std::string& path) {
    auto& receiver = engine::SceneObject::Create("CorvexReceiver").Add<Receiver>();
    AndroidBridge::FindClass("com.brimvel.corvex.utils.ShareUtils")->Call("shareImage", "Look!", "", path);
    // The answer is heard only once a frame has run.
    engine::Frame::Run(0.1);
    return receiver.heard;
  }

  engine::ScratchFolders folders_;

 private:
  // Initialized before the constructor's body runs, and so still holds the HOME from before the
  // test.
  std::string home_ = std::getenv("HOME") ? std::getenv("HOME") : "";
};

TEST_F(SharingTest, APictureComesToThePlayersOwnAndIsShownThere) {
  // The time is part of the picture's name, so it has to stand still for the address below.
  const engine::FakeClock clock;
  engine::Files::Write(folders_.Path() + "/user-dirs.dirs", "XDG_PICTURES_DIR=\"$HOME/Meine Bilder\"\n");
  engine::Files::Write(folders_.Path() + "/a.png", "picture");
  std::string opened;
  // Notes the address and, by the comma, returns true as a browser that opened it.
  Browser::SetOpener([&](const std::string& address) { return opened = address, true; });
  EXPECT_EQ(Share(folders_.Path() + "/a.png"), R"({"Method":"folder","Completed":true})");
  const auto kept = engine::Files::List(folders_.Path() + "/Meine Bilder");
  ASSERT_EQ(kept.size(), 1);
  EXPECT_EQ(engine::Files::ReadText(kept[0]), "picture");
  EXPECT_EQ(opened, "file://" + folders_.Path() + "/Meine%20Bilder/Pebbleford%202024-01-01%2012-00-00.png");
}

TEST_F(SharingTest, WithoutAPictureOrAPlaceForItItFails) {
  const engine::LogCapture log;
  Browser::SetOpener([](const std::string&) { return true; });
  EXPECT_EQ(Share(folders_.Path() + "/none.png"), R"({"Method":"folder","Completed":false})");
  engine::Files::Write(folders_.Path() + "/a.png", "picture");
  // Comes after the picture is written, as it makes writing fail from here on; this time the
  // picture exists but can't be kept.
  const engine::DiskFault full;
  EXPECT_EQ(Share(folders_.Path() + "/a.png"), R"({"Method":"folder","Completed":false})");
}

TEST_F(SharingTest, NothingLeavesARunThatNobodySees) {
  engine::Files::Write(folders_.Path() + "/a.png", "picture");
  EXPECT_EQ(Share(folders_.Path() + "/a.png"), R"({"Method":"folder","Completed":true})");
  // Without a "user-dirs.dirs" the picture would belong in "Pictures" below HOME. The sharing
  // reports success, yet only the diary knows of it.
  EXPECT_FALSE(engine::Files::Exists(folders_.Path() + "/Pictures"));
  EXPECT_EQ(Diary::Last(), "picture");
}

}  // namespace
}  // namespace platform
