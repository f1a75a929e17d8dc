/*
 * Asks for credits against a local backend and against made-up replies, and checks what the
 * callbacks are told and in which order. Redeem adds each call to one text, a credit as
 * type:amount:metaData and the close of a round as end, so the tests compare a whole run at once.
 */
#include "engine/base/Text.h"
#include "framework/FrameworkTest.h"
#include "framework/LocalBackend.h"
#include "framework/PrivacyHelper.h"
#include "framework/RedeemCreditHelper.h"

namespace framework {
namespace {

using engine::Value;

class RedeemCreditHelperTest : public FrameworkTest {
 protected:
  // Whoever goes from store to store may ask again before there is an answer.
  void Redeem(int times = 1) {
    for (int i = 0; i < times; ++i) {
      RedeemCreditHelper::Instance().GetRedeemCredit(
          [this](const std::string& type, int amount, const std::string& metaData) {
            story += engine::Format("{0}:{1}:{2} ", type, amount, metaData);
          },
          [this] { story += "end"; }, "phone");
    }
    RunFrames(2);
  }

  std::string story;
};

TEST_F(RedeemCreditHelperTest, EachCreditIsHandedOutOnce) {
  LocalBackend::Start(LocalBackend::Road::Direct);
  Start();
  const std::string& app = GlobalContext::Environment().CurrentPlatform().appName;
  const auto credit = [](const std::string& app, const char* uid, const char* type) {
    return Value::Map{{"appName", app}, {"uid", uid}, {"type", type}, {"amount", 5}};
  };
  LocalBackend::Get().Write("credits",
                            Value::List{credit(app, "phone", "gem"), credit(app, "other", "coin"),
                                        credit("other", "phone", "coin"), credit(app, "phone", "OptOut")});
  EXPECT_FALSE(PrivacyHelper::Instance().IsOptOut());
  // Both requests go out before the first answer; the second answer brings no credits, hence the
  // two ends in a row.
  Redeem(2);
  EXPECT_EQ(std::exchange(story, {}), "gem:5: OptOut:5: endend");
  EXPECT_TRUE(PrivacyHelper::Instance().IsOptOut());
  Redeem();
  EXPECT_EQ(story, "end");
}

TEST_F(RedeemCreditHelperTest, WhoeverWaitsForTheEndAlwaysSeesIt) {
  Start();
  Redeem();
  EXPECT_EQ(std::exchange(story, {}), ":0: end");
  // This request succeeds with a reply that is no JSON: there is no credit to report, only the
  // end.
  backend = [](const auto&) { return "<html>"; };
  Redeem();
  EXPECT_EQ(std::exchange(story, {}), "end");

  const std::string& app = GlobalContext::Environment().CurrentPlatform().appName;
  const std::string credit =
      R"({"appName":")" + app + R"(","uid":"phone","claimed":"0","metaData":"m","type":"gem")";
  // The first credit has no amount and the second item is a number, so both give :0:, while the
  // third has its amount as the text 2 and still arrives.
  const std::string reply =
      R"({"status":"ok","result":[)" + credit + "}, 7, " + credit + R"(,"amount":"2"}],"timestamp":1})";
  backend = [&](const auto&) { return reply; };
  Redeem();
  EXPECT_EQ(story, ":0: :0: gem:2:m end");
}

}  // namespace
}  // namespace framework
