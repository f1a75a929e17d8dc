#include <gtest/gtest.h>

#include "app/session/Script.h"
#include "app/session/Session.h"
#include "app/session/WindowPlace.h"
#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/scene/Facts.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Time.h"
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
  EXPECT_EQ(ReasonOf({"--data", ""}), "--data needs the name of a folder");
  EXPECT_EQ(ReasonOf({"--headless", "--date", "2027-13-01"}),
            "--date needs a day like 2027-03-01, not \"2027-13-01\"");
  EXPECT_EQ(ReasonOf({"--headless", "--date", "9999-12-31"}), "--date takes a day from 1970 to 2100");
  EXPECT_EQ(ReasonOf({"--date", "2027-03-01"}), "--date goes with --headless");
}

TEST(WindowPlace, LeavesRoomForTheTitleAndKeepsTheShapeOfAPhone) {
  struct Case {
    glm::ivec2 room, size;
  };
  for (const auto& [room, size] : {Case{{1366, 741}, {394, 701}}, Case{{1920, 1053}, {569, 1013}},
                                   Case{{3840, 2100}, {1080, 1920}}, Case{{450, 1500}, {450, 800}}}) {
    EXPECT_EQ(WindowPlace::FitInto(room), size) << room.x;
  }
}

TEST(Session, EndsWithNothingLeftAndStartsAgain) {
  const engine::LogCapture quiet;
  const engine::ScratchFolders folders;
  for (int i = 0; i < 50; ++i) {
    {
      Session session({.isHeadless = true, .seed = 1, .dataFolder = folders.Path(), .scene = "Square"});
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
    const engine::ScratchFolders folders;
    Session session({.isHeadless = true, .seed = 5, .dataFolder = folders.Path(), .scene = "Square"});
    session.Run(20);
    return *engine::Facts::Get("crowd");
  };
  const std::string first = play();
  EXPECT_EQ(play(), first);
}

TEST(Session, SaysWhichNameTheDeviceDoesNotHave) {
  const engine::ScratchFolders folders;
  engine::Files::Write(folders.Path() + "/device.json", R"({"locale": "en-IE", "modell": "samsung"})");
  try {
    Session session({.isHeadless = true, .dataFolder = folders.Path()});
    ADD_FAILURE() << "it began";
  } catch (const std::runtime_error& error) {
    EXPECT_NE(std::string(error.what()).find("there is no \"modell\"; there are: locale model"),
              std::string::npos)
        << error.what();
  }
  engine::Frame::End();
}

TEST(Session, DoesNotBeginWhereNothingCanBeKept) {
  const engine::ScratchFolders folders;
  engine::Files::Write(folders.Path() + "/file", "");
  EXPECT_THROW(Session({.isHeadless = true, .dataFolder = folders.Path() + "/file/data"}), std::exception);
  engine::Frame::End();
}

class ScriptTest : public testing::Test {
 protected:
  // Gives the sentence that it ended with, if any.
  std::string Play(const std::string& steps) {
    const std::string file = folders_.Path() + "/s";
    engine::Files::Write(file, steps);
    try {
      Script script(session_, file, "");
      while (script.Step()) session_.RunFrame();
      return "";
    } catch (const std::exception& failure) {
      return std::string(failure.what()).substr(folders_.Path().size() + 1);
    }
  }

  const engine::LogCapture quiet_;
  const engine::ScratchFolders folders_;
  Session session_{{.isHeadless = true,
                    .seed = 1,
                    .date = engine::DateTime::Parse("2027-03-01", "yyyy-MM-dd"),
                    .dataFolder = folders_.Path(),
                    .scene = "Square"}};
};

TEST_F(ScriptTest, NoNumberIsNeitherAwaitedNorExpected) {
  EXPECT_EQ(Play("wait nan"), "s:1: \"nan\" is no number");
  EXPECT_EQ(Play("wait 0.1\nexpect time < nan"), "s:2: \"nan\" is no number");
  EXPECT_EQ(Play("wait 0.1\nexpect scene < 5"), "s:2: expect: scene is Square");
}

TEST_F(ScriptTest, NothingGoesOnForYears) {
  EXPECT_EQ(Play("wait 0.1  # a moment\n\n # and no more"), "");
  EXPECT_EQ(Play("wait 1e30"), "s:1: 1e30 isn't from 0 to 604800");
  EXPECT_EQ(Play("leave -5"), "s:1: -5 isn't from 0 to 1262304000");
  EXPECT_EQ(Play("wait 0.1\nfumble 1e9 1"), "s:2: 1e9 isn't from 0 to 100000");
}

TEST_F(ScriptTest, AwaitsFactsThatAreNotThereYet) {
  EXPECT_EQ(Play("until crowd != x\nuntil loading = no"), "");
  EXPECT_TRUE(Play("until crows != x").starts_with("s:1: until: there is no fact \"crows\" now;"));
}

TEST_F(ScriptTest, AllClocksGoOnWhileTheGameIsLeft) {
  EXPECT_EQ(Play("wait 1\nleave 86400\nwait 1"), "");
  EXPECT_EQ(engine::Clock::UtcNow().Format("yyyy-MM-dd"), "2027-03-02");
  EXPECT_GT(engine::Time::RealNow(), 86400);
  EXPECT_LT(engine::Time::Now(), 3);
}

TEST_F(ScriptTest, AGameThatEndsEndsItsScript) {
  engine::Frame::Quit();
  EXPECT_EQ(Play("wait 9"), "s:1: wait: the game was ended before this was done");
}

}  // namespace
}  // namespace app
