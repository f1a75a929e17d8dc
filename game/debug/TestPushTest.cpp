/*
 * Plays the push service with a fake backend and checks that an armed message goes out once, with
 * the key from the settings file.
 */
#include "engine/base/Files.h"
#include "engine/scene/World.h"
#include "framework/FrameworkTest.h"
#include "game/debug/TestPush.h"

namespace game {
namespace {

class TestPushTest : public framework::FrameworkTest {
 protected:
  TestPushTest() {
    backend = [this](const engine::HttpQuery& query) {
      if (query.path != "/fcm/send") return "{}";
      const std::string* key = query.headers.Find("authorization");
      // Each request adds two entries, the key and then the body, so a count of 2 means one
      // request.
      sent_.push_back(key ? *key : "");
      sent_.push_back(query.body);
      return "{}";
    };
  }
  void Leave() {
    engine::World::NotifyPause(true);
    // Gives the token's callback and the request frames to run in while the game is paused.
    RunFrames(3);
    engine::World::NotifyPause(false);
  }

  std::vector<std::string> sent_;
};

TEST_F(TestPushTest, OneMessageIsSentWhenTheGameIsLeft) {
  Start();
  EXPECT_THROW(TestPush::Arm("Hi", "there"), std::runtime_error);  // nobody has said where
  Leave();
  EXPECT_TRUE(sent_.empty());

  engine::Files::Write(engine::Files::Join(engine::Folders::Data(), "push-test.json"),
                       R"({"address": "https://push.example/fcm/send", "key": "key=secret"})");
  TestPush::Arm("Hi", "there");
  // Replaces the message above, and its quotes must arrive escaped in the JSON.
  TestPush::Arm("She said \"hi\"", "there");
  Leave();
  Leave();
  ASSERT_EQ(sent_.size(), 2u);
  EXPECT_EQ(sent_[0], "key=secret");
  EXPECT_TRUE(sent_[1].ends_with(R"("notification":{"title":"She said \"hi\"","body":"there"}})"))
      << sent_[1];
  EXPECT_EQ(TakeLog().find("secret"), std::string::npos);
}

}  // namespace
}  // namespace game
