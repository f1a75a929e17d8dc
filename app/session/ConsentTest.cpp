// A player who has to be asked about his data, from the start of the game on.

#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "app/session/Session.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/scene/Facts.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Input.h"
#include "game/ads/AdNetworkMediationInitializer.h"
#include "game/services/CorvexPlugin.h"
#include "platform/AndroidBridge.h"
#include "platform/ads/MobileAds.h"

namespace app {
namespace {

using engine::Files;

// Starts the game as a player with an Irish locale and watches which services begin before and
// after the consent form is answered. The locale is written to the data folder before a Session
// opens. PlayAndAnswer leaves the form alone for a while, answers it, and then starts the game
// again from the same folder, keeping that second Session open so that a test can ask what the ad
// service was told.
class ConsentTest : public testing::Test {
 protected:
  ConsentTest() {
    std::filesystem::remove_all(folder_);
    std::filesystem::create_directories(folder_);
    Say("device.json", R"({"locale": "en-IE"})");
  }
  ~ConsentTest() override {
    // Members outlive the body of the destructor, so the Session has to be ended by hand before
    // its folder goes.
    session_.reset();
    std::filesystem::remove_all(folder_);
  }

  Options Play() const { return {.isHeadless = true, .seed = 1, .dataFolder = folder_}; }
  void Say(const char* file, const std::string& text) const { Files::Write(folder_ / file, text); }

  static bool IsFormSeen() { return engine::SceneObject::FindByName("Alert") != nullptr; }
  // What those have heard who may only follow the player once he was asked.
  static bool HasAnybodyHeard() {
    // One sign is enough for a yes, so only a no speaks for both files and the ad network
    // together.
    for (const char* service : {"firebase.jsonl", "tenjin.jsonl"}) {
      if (Files::IsFile(Files::Join(engine::Folders::Data(), service))) return true;
    }
    return game::AdNetworkMediationInitializer::Instance().IsInit();
  }
  static bool IsFollowed() { return platform::MobileAds::GetTold("Max.HasUserConsent") == "true"; }

  // He takes his time, and is asked only once.
  void PlayAndAnswer(const char* button) {
    {
      Session session(Play());
      // A minute without an answer: the store has to load behind the form while the services stay
      // silent.
      session.Run(60);
      EXPECT_EQ(engine::Facts::Get("scene"), "Map1_FarmersMarket");
      EXPECT_TRUE(IsFormSeen());
      EXPECT_FALSE(HasAnybodyHeard());
      EXPECT_EQ(engine::Input::Tap(button), "");
      session.Run(5);
      EXPECT_FALSE(IsFormSeen());
      EXPECT_TRUE(HasAnybodyHeard());
      EXPECT_TRUE(game::CorvexPlugin::Instance().IsInit());
    }
    // The first Session has ended with its block. This one finds the saved answer and must not
    // show the form again.
    session_.emplace(Play());
    session_->Run(10);
    EXPECT_FALSE(IsFormSeen());
  }

  std::optional<Session> session_;

 private:
  const std::filesystem::path folder_ =
      std::filesystem::path(testing::TempDir()) / ("consent-test-" + std::to_string(getpid()));
};

TEST_F(ConsentTest, NobodyFollowsThePlayerBeforeHeAgrees) {
  PlayAndAnswer("Accept");
  EXPECT_TRUE(IsFollowed());
}

TEST_F(ConsentTest, NobodyFollowsWhoRefuses) {
  PlayAndAnswer("Cancel");
  EXPECT_FALSE(IsFollowed());
}

TEST_F(ConsentTest, AFormThatNeverComesKeepsNobodyWaiting) {
  for (const bool isKnownToBeNeeded : {true, false}) {
    if (!isKnownToBeNeeded) Say("ads.json", R"({"consent": "silent"})");
    session_.emplace(Play());
    if (isKnownToBeNeeded) {
      platform::AndroidBridge::Define("com.brimvel.corvex.cmp.CmpPlugin").On("showConsent", [] {});
    }
    session_->Run(30);
    EXPECT_TRUE(HasAnybodyHeard());
    EXPECT_TRUE(game::CorvexPlugin::Instance().IsInit());
    EXPECT_FALSE(IsFollowed());
    // Ends the game before the next round writes its settings file.
    session_.reset();
  }
}

}  // namespace
}  // namespace app
