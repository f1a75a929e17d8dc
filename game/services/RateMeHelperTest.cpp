#include "framework/FrameworkTest.h"
#include "game/services/RateMeHelper.h"

namespace game {
namespace {

class RateMeHelperTest : public framework::FrameworkTest {
 protected:
  void StartVersion(const char* version) {
    engine::Device::Current().applicationVersion = version;
    Start();
  }
  // After how many of the player's next successes he is asked.
  static std::string FindQuestions(int successes) {
    std::string questions;
    for (int i = 1; i <= successes; ++i) {
      RateMeHelper::Instance().AddRateMeCounter();
      if (RateMeHelper::Instance().ShouldShowRateMe()) questions += std::to_string(i) + " ";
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

}  // namespace
}  // namespace game
