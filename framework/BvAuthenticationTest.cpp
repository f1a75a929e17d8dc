/*
 * Takes an account through its whole life against a local backend on the network: a refused login,
 * creation, login, a cloud save and deletion. Further tests try a wrong key, malformed replies, a
 * silent backend and a call after the end. Answers are collected as words in one string, and the
 * log is searched for secrets that must not be in it.
 */
#include "engine/base/Clock.h"
#include "engine/net/CurlTransport.h"
#include "framework/ApplicationInfo.h"
#include "framework/BvAuthentication.h"
#include "framework/FrameworkTest.h"
#include "framework/LocalBackend.h"
#include "framework/SaveDataHelper.h"

namespace framework {
namespace {

class BvAuthenticationTest : public FrameworkTest {
 protected:
  void Login(int timeoutSeconds = 20) {
    BvAuthentication::Instance().LoginWithUdid(
        ApplicationInfo::Udid(), [this](const auto& login) { story += login.Format() + " "; },
        [this] { story += "failed "; }, [this] { story += "late "; }, timeoutSeconds);
  }
  void Create() {
    BvAuthentication::Instance().CreateWithUdid(
        ApplicationInfo::Udid(), "Guest", "",
        [this](const auto& result) { story += result.isSuccess ? "made " : "not made "; });
  }
  // Until something was answered, however long that takes on a busy machine.
  void Wait() {
    // Returns at once if the story isn't empty, so clear it before the call that is waited for.
    // After 2000 rounds it gives up, and the expectation that follows fails.
    for (int i = 0; i < 2000 && story.empty(); ++i) RunFrames();
  }

  std::string story;
};

TEST_F(BvAuthenticationTest, AnAccountLivesAtABackendOnTheNetworkAndNoSecretInTheLog) {
  // Has the requests logged, so that the search for secrets below has something to search.
  GlobalContext::Environment().showHttpRequestDebugLog = true;
  engine::Http::SetTransport(std::make_unique<engine::CurlTransport>());
  LocalBackend::Start(LocalBackend::Road::Network);
  Start();
  BvAuthentication& account = BvAuthentication::Instance();
  // There is no account yet, so the backend refuses.
  Login();
  Wait();
  EXPECT_EQ(std::exchange(story, {}), "failed ");
  EXPECT_FALSE(account.IsLogin());

  Create();
  Wait();
  EXPECT_EQ(std::exchange(story, {}), "made ");
  Login();
  Wait();
  EXPECT_TRUE(story.starts_with("isSuccess=True,bvUserId=" + account.UserId() + ",authToken=***,")) << story;
  EXPECT_TRUE(account.IsLogin());
  EXPECT_EQ(account.UserName(), "Guest");

  // The token is worth something, and so must not be found anywhere.
  SaveDataHelper::Instance().SetString("Diary", "dear diary");
  SaveDataHelper::Instance().UploadCloudSave();
  std::string diary;
  for (int i = 0; i < 2000 && diary.empty(); ++i) {
    // Asks at rounds 20, 120, 220 and so on. A download that overtakes the upload brings no diary,
    // and a later one tries again.
    if (i % 100 == 20) {
      SaveDataHelper::Instance().DownloadCloudSave(
          [&](std::optional<SaveData> copy) { diary = copy ? copy->GetString("Diary", "") : ""; });
    }
    RunFrames();
  }
  EXPECT_EQ(diary, "dear diary");
  const std::string log = TakeLog();
  // Proves that the requests were logged at all; in an empty log the searches below would succeed
  // for nothing.
  EXPECT_NE(log.find("/auth/loginWithUdid"), std::string::npos);
  const PlatformData& platform = GlobalContext::Environment().CurrentPlatform();
  for (const std::string& secret :
       {account.AuthToken(), diary, platform.privateKey1 + platform.privateKey2 + platform.privateKey3,
        "password=" + platform.appName}) {
    EXPECT_EQ(log.find(secret), std::string::npos) << secret;
  }

  // The login's text is still in there and would end the wait immediately.
  story.clear();
  account.DeleteWithUdid(ApplicationInfo::Udid(),
                         [&](const auto& result) { story = result.isSuccess ? "deleted" : "kept"; });
  Wait();
  EXPECT_EQ(story, "deleted");
  EXPECT_FALSE(account.IsLogin());
}

TEST_F(BvAuthenticationTest, AWrongKeyOpensNothing) {
  LocalBackend::Start(LocalBackend::Road::Direct);
  LocalBackend::Get();
  Start();
  // One wrong part of the three is enough for the account not to be made.
  GlobalContext::Environment().android.privateKey2 = "guess";
  Create();
  RunFrames(2);
  EXPECT_EQ(story, "not made ");
}

TEST_F(BvAuthenticationTest, EveryCallIsAnsweredOnceWhateverTheBackendSays) {
  Start();
  // From no text at all to a reply that breaks off inside the token. The two before that lack
  // required fields or have an expiry that is no number.
  const char* const rubbish[] = {
      "",
      "<html>",
      R"({"status":"ok"})",
      R"({"error":{"code":"E","message":"","details":""}})",
      R"({"status":"ok","result":{"token":"s3cret","bvUserId":"u"},"timestamp":1})",
      R"({"status":"ok","result":{"token":"s3cret","bvUserId":"u","expire":"soon","name":""},"timestamp":1})",
      R"({"status":"ok","result":{"bvUserId":"u","token" : "s3cr\"et)"};
  for (const char* reply : rubbish) {
    backend = [&](const auto&) { return reply; };
    TakeLog();
    Login();
    RunFrames(2);
    EXPECT_EQ(std::exchange(story, {}), "failed ") << reply;
    const std::string log = TakeLog();
    EXPECT_NE(log, "");
    // Only the start of the token is searched for, because the last reply has an escaped quote
    // after it and never contains the whole word.
    EXPECT_EQ(log.find("s3cr"), std::string::npos) << log;
    Create();
    RunFrames(2);
    // Either answer will do, but just one: two answers would give a longer story.
    EXPECT_TRUE(story == "made " || story == "not made ") << reply;
    story.clear();
  }
  EXPECT_FALSE(BvAuthentication::Instance().IsLogin());

  backend = nullptr;
  Login();
  Login();
  RunFrames(2);
  EXPECT_EQ(std::exchange(story, {}), "failed failed ");

  engine::FakeClock clock;
  // This transport never answers, so only the time limit can end the login. The fake clock passes
  // the 20 seconds without waiting.
  engine::Http::SetTransport(std::make_unique<engine::DirectTransport>([](const auto&, const auto&) {}));
  Login(20);
  RunFrames(2);
  EXPECT_EQ(story, "");
  clock.Advance(20.1);
  RunFrames(2);
  EXPECT_EQ(std::exchange(story, {}), "late ");

  End();
  Login();
  // No frame runs in between: without a root object the failure comes during the call itself.
  EXPECT_EQ(story, "failed ");  // there is no root object to ask from
}

}  // namespace
}  // namespace framework
