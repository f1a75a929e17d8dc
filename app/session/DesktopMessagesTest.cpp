#include <gtest/gtest.h>

#include <cstdlib>
#include <filesystem>
#include <thread>

#include "app/session/DesktopMessages.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/scene/Frame.h"

namespace app {
namespace {

// A desktop whose messages are what this script says, in place of the real program.
class DesktopMessagesTest : public testing::Test {
 protected:
  DesktopMessagesTest() : path_(std::getenv("PATH")) {
    setenv("PATH", (folders_.Path() + ":" + path_).c_str(), 1);
  }
  ~DesktopMessagesTest() override {
    setenv("PATH", path_.c_str(), 1);
    engine::Frame::End();
  }

  void SetProgram(const std::string& script) {
    const std::string file = folders_.Path() + "/notify-send";
    engine::Files::Write(file, "#!/bin/sh\necho \"$@\" >> " + Said() + "\n" + script);
    std::filesystem::permissions(file, std::filesystem::perms::owner_all);
  }
  std::string Said() const { return folders_.Path() + "/said"; }

  bool IsTapped() {
    bool isTapped = false;
    DesktopMessages::Show({.title = "Order", .message = "Corn & eggs"}, [&] { isTapped = true; });
    for (int tries = 0; tries < 100 && !isTapped; ++tries) {
      DesktopMessages::Step();
      std::this_thread::sleep_for(std::chrono::milliseconds(10));
    }
    DesktopMessages::OnPauseChanged(false);
    return isTapped;
  }

 private:
  engine::ScratchFolders folders_;
  std::string path_;
};

TEST_F(DesktopMessagesTest, OneThatIsClickedIsTapped) {
  SetProgram("echo default\n");
  EXPECT_TRUE(IsTapped());
  EXPECT_EQ(engine::Files::ReadText(Said()),
            "--app-name=Pebbleford --action=default=Pebbleford -- Order Corn &amp; eggs\n");
}

TEST_F(DesktopMessagesTest, ADesktopWithoutClicksShowsItAllTheSame) {
  SetProgram("case \"$*\" in *--action*) exit 1;; esac\n");
  EXPECT_FALSE(IsTapped());
  EXPECT_TRUE(engine::Files::ReadText(Said()).ends_with("--app-name=Pebbleford -- Order Corn &amp; eggs\n"));
}

}  // namespace
}  // namespace app
