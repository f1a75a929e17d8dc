#include "framework/FlightHelper.h"
#include "framework/FlightWriter.h"
#include "framework/FrameworkTest.h"
#include "game/services/NativeAlertView.h"
#include "game/services/RateMeHelper.h"
#include "platform/AndroidAlerts.h"
#include "platform/Diary.h"

namespace game {
namespace {

class RateMeHelperTest : public framework::FrameworkTest {
 protected:
  void StartVersion(const char* version) {
    engine::Device::Current().applicationVersion = version;
    Start();
  }
  // After how many of the player's next successes he is asked, when there is time for it after each so many.
  static std::string FindQuestions(int successes, int between = 1) {
    std::string questions;
    RateMeHelper& helper = RateMeHelper::Instance();
    for (int i = 1; i <= successes; ++i) {
      helper.AddRateMeCounter();
      if (i % between != 0 || !helper.ShouldShowRateMe()) continue;
      questions += std::to_string(i) + " ";
      helper.OnAsked();
    }
    return questions;
  }
};

TEST_F(RateMeHelperTest, AsksUntilThePlayerHasAnsweredAndAgainAfterAnUpdate) {
  StartVersion("1.0");
  EXPECT_EQ(FindQuestions(45), "10 40 ");
  RateMeHelper::Instance().Rate();
  EXPECT_EQ(FindQuestions(40), "");
  End();
  StartVersion("1.0");
  EXPECT_EQ(FindQuestions(40), "");
  End();
  StartVersion("1.1");
  EXPECT_EQ(FindQuestions(40), "5 35 ");
}

TEST_F(RateMeHelperTest, AnIntervalBelowZeroAsksEachTime) {
  backend = [](const engine::HttpQuery&) {
    framework::FlightWriter flight;
    flight.AddTable("GameConfig", "pk_key,value\nrateMeInterval,-1\n", "test");
    return flight.Write(12);
  };
  StartVersion("1.0");
  framework::GlobalContext::Flight().DownloadFlight();
  RunFrames(3);
  EXPECT_EQ(FindQuestions(13), "10 11 12 13 ");
}

TEST_F(RateMeHelperTest, AQuestionWaitsWhileOtherThingsAreMoreImportant) {
  StartVersion("1.0");
  EXPECT_EQ(FindQuestions(48, 4), "12 40 ");
}

TEST_F(RateMeHelperTest, GamesMayChooseWhenButNotForWhoeverHasUpdated) {
  StartVersion("1.0");
  RateMeHelper::Instance().SetRateMeParameter(3, 2);
  EXPECT_EQ(FindQuestions(8), "3 5 7 ");
  End();
  StartVersion("1.1");
  RateMeHelper::Instance().SetRateMeParameter(3, 2);
  EXPECT_EQ(FindQuestions(8), "5 ");
}

TEST_F(RateMeHelperTest, WhoeverGoesToTheStoreIsThanked) {
  StartVersion("1.0");
  NativeAlertView::Instance().Init();
  std::string story;
  bool isLiked = false;
  platform::AndroidAlerts::SetPresenter([&](const auto& alert, const auto& answer) {
    story += alert.title + " ";
    answer(isLiked);
  });
  const auto ask = [&] {
    RateMeHelper::Instance().ShowRateMe([&](bool hasAnswered) { story += hasAnswered ? "yes " : "no "; });
    RunFrames(15);
    return std::exchange(story, {});
  };
  EXPECT_EQ(ask(), "Love Pebbleford? no ");
  isLiked = true;
  EXPECT_EQ(ask(), "Love Pebbleford? Thank You! yes yes ");
  EXPECT_EQ(platform::Diary::Last(), "page");
  EXPECT_EQ(FindQuestions(40), "");
}

}  // namespace
}  // namespace game
