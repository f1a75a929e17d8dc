#include <gtest/gtest.h>

#include <filesystem>

#include "app/session/Script.h"
#include "app/session/Session.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/scene/Facts.h"
#include "framework/CannotStart.h"

namespace app {
namespace {

std::string ReasonOf(const std::vector<std::string>& arguments) {
  try {
    Options::Parse(arguments);
    return "";
  } catch (const UsageError& error) {
    return error.what();
  }
}

TEST(Options, SayWhatIsWrong) {
  EXPECT_EQ(ReasonOf({"--headless", "--seed", "7", "--size", "1080x1920"}), "");
  EXPECT_EQ(ReasonOf({"--sead"}), "there is no option \"--sead\"; --help lists them");
  EXPECT_EQ(ReasonOf({"--seed"}), "--seed needs N after it");
  EXPECT_EQ(ReasonOf({"--seed", "x"}), "--seed needs a whole number, not \"x\"");
  EXPECT_EQ(ReasonOf({"--script", "/no/such"}), "there is no script \"/no/such\"");
}

TEST(Session, EndsWithNothingLeftAndStartsAgain) {
  const engine::LogCapture quiet;
  const std::string folder = testing::TempDir() + "session-test";
  for (int i = 0; i < 50; ++i) {
    {
      Session session({.isHeadless = true, .seed = 1, .dataFolder = folder, .scene = "Square"});
      session.Run(0.5);
      EXPECT_EQ(engine::Facts::Get("scene"), "Square");
    }
    ASSERT_EQ(engine::Object::CountAlive(), 0) << "after run " << i;
    ASSERT_FALSE(engine::Facts::Get("scene"));
  }
}

TEST(Session, DoesNotBeginBesideAnother) {
  const engine::LogCapture quiet;
  const engine::ScratchFolders folders;
  const Options options{.isHeadless = true, .dataFolder = folders.Path(), .scene = "Square"};
  {
    const framework::DataFolder other(true);
    EXPECT_THROW(Session{options}, framework::CannotStart);
    EXPECT_EQ(engine::Object::CountAlive(), 0);
  }
  Session session(options);
  session.Run(0.5);
  EXPECT_EQ(engine::Facts::Get("scene"), "Square");
}

TEST(Session, TheSameSeedGivesTheSameRun) {
  const engine::LogCapture quiet;
  const auto play = [] {
    const std::string folder = testing::TempDir() + "seed-test";
    std::filesystem::remove_all(folder);
    Session session({.isHeadless = true, .seed = 5, .dataFolder = folder, .scene = "Square"});
    session.Run(20);
    return *engine::Facts::Get("crowd");
  };
  const std::string first = play();
  EXPECT_EQ(play(), first);
}

}  // namespace
}  // namespace app
