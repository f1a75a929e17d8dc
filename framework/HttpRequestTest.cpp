/*
 * Sends requests through the whole path, from the form to the callback, against a backend that the
 * tests play as a function. Replies arrive while frames run, so a test sends, runs a few frames
 * and then compares the text that its callback has collected. The second test feeds reply texts
 * straight to the parser, and the last one follows a save to the backend and back.
 */
#include "engine/base/Cipher.h"
#include "framework/BvAuthentication.h"
#include "framework/FrameworkTest.h"
#include "framework/HttpRequest.h"
#include "framework/ResultParser.h"
#include "framework/SaveDataHelper.h"

namespace framework {
namespace {

using HttpRequestTest = FrameworkTest;

TEST_F(HttpRequestTest, SignsWhatItSends) {
  Start();
  PlatformData platform{.appName = "app", .publicKey = "public"};
  // The three pieces are joined in this order, so the key that signs is "secret".
  platform.privateKey1 = "s";
  platform.privateKey2 = "ecr";
  platform.privateKey3 = "et";
  std::string form;
  backend = [&](const engine::HttpQuery& query) {
    // This appends, so the form has to be cleared before the next request is looked at.
    for (const auto& [name, value] : query.fields) form += name + "=" + value + ";";
    return "reply";
  };
  std::string reply;
  const auto keep = [&](bool isSuccess, const std::string& result, const std::string& error) {
    reply = engine::Format("{0} {1} {2}", isSuccess, result, error);
  };
  GlobalContext::Environment().showHttpRequestDebugLog = true;
  // Drops what the start has logged, so that the comparison below sees the request alone.
  TakeLog();
  EXPECT_TRUE(HttpRequest::Request(CorvexConsts::API_LOGIN_WITH_UDID,
                                   {{"udid", "U"}, {"Name", "N"}, {"appName", "a&b"}, {"password", "P"}},
                                   platform, keep));
  // The callback must not come inside the call.
  EXPECT_EQ(reply, "");
  RunFrames(2);
  EXPECT_EQ(reply, "True reply ");
  // The values are joined in the order of their names without regard to case: appName, Name,
  // password, publicKey, udid. Then comes the private key. An order by character codes would put
  // "Name" first. The form itself keeps the order in which the fields were given.
  const std::string hash = engine::Md5("a&bNPpublicUsecret");
  EXPECT_EQ(form, "udid=U;Name=N;appName=a&b;password=P;publicKey=public;hash=" + hash + ";");
  EXPECT_EQ(TakeLog(),
            "http request: http://127.0.0.1:8377/auth/loginWithUdid?udid=U&Name=N&appName=a&b&"
            "password=***&publicKey=public&hash=" +
                hash + "&\n");

  form.clear();
  // The last three arguments ask for the usual time-out, a plain address, and no key or hash, so
  // the form holds just the one field.
  auto request = HttpRequest::Request("/time", {{"format", "unixstamp"}}, platform, keep, -1, false, true);
  RunFrames(2);
  EXPECT_EQ(form, "format=unixstamp;");
  // Without a backend function the transport answers 503 with an empty body, hence the two spaces
  // in the text below.
  backend = nullptr;
  HttpRequest::Request("/time", {}, platform, keep, 0, false, true);
  RunFrames(2);
  EXPECT_EQ(reply, "False  503:HTTP error 503");
  reply.clear();
  request = HttpRequest::Request("/time", {}, platform, keep, 0, false, true);
  // Cancelled before a frame has run; three more frames must bring no callback.
  HttpRequest::CancelRequest(request);
  RunFrames(3);
  EXPECT_EQ(reply, "");
}

TEST_F(HttpRequestTest, RepliesAreReadWithoutTrust) {
  // The expected text is the success, the timestamp, the error code and the message, so two spaces
  // at the end mean that both texts are empty. A status other than "ok" fails but keeps its
  // timestamp, while one of 5.5 is not rounded: it becomes 0, with a message.
  const std::pair<const char*, const char*> cases[] = {
      {R"({"status":"ok","result":{},"timestamp":5})", "True 5  "},
      {R"({"status":"busy","result":{},"timestamp":5})", "False 5  "},
      {R"({"status":"ok","result":{},"timestamp":5.5})", "False 0  \"timestamp\" is no integer"},
      {R"({"error":{"code":"E1","message":"no such app","details":null}})", "False 0 E1 no such app"},
      {R"({"error":{"code":1,"message":"","details":""}})", "False 0  \"1\" is no text"},
      {R"({"status":"ok"})", "False 0  "},
      {R"([1])", "False 0  the reply is no JSON object"},
  };
  for (const auto& [reply, expected] : cases) {
    const auto result = ResultParser::ParseResult<HttpRequestResult>(true, reply, "");
    EXPECT_EQ(engine::Format("{0} {1} {2} {3}", result.isSuccess, result.timestamp, result.errorCode,
                             result.errorMessage),
              expected);
  }
  // The same body as in the first case, which succeeds there: a failed transport outweighs what
  // the body says.
  EXPECT_FALSE(ResultParser::ParseResult<HttpRequestResult>(false, cases[0].first, "0:gone").isSuccess);
  EXPECT_TRUE(ResultParser::ParseDictionary(R"({"result":null})").IsNone());
  EXPECT_EQ(TakeLog(), "");
  EXPECT_TRUE(ResultParser::ParseDictionary("{}").Members().empty());
  // The 2 is no map, yet it keeps its place in the list.
  EXPECT_EQ(ResultParser::ParseDictionaryList(R"({"result":[{"a":1},2]})").size(), 2u);
}

TEST_F(HttpRequestTest, SavesTravelToTheBackendAndBack) {
  SaveDataHelper& store = SaveDataHelper::Instance();
  store.SetInt("Money", 7);
  std::string answers;
  const auto keep = [&](std::optional<SaveData> copy) {
    answers += copy ? std::to_string(copy->GetInt("Money", 0)) + "," : "none,";
  };
  Start();
  store.DownloadCloudSave(keep);
  // There is no token yet. The answer is none and comes inside the call, as no frame has run
  // since.
  EXPECT_EQ(std::exchange(answers, {}), "none,");
  BvAuthentication::Instance().authToken = "token";

  std::string kept;
  int uploads = 0;
  backend = [&](const engine::HttpQuery& query) {
    // An upload is known by this field. Anything else is taken for a download and gets the kept
    // text back unchanged.
    if (const std::string* data = query.fields.Find("userDataS3")) {
      kept = *data;
      ++uploads;
      return std::string(R"({"status":"ok","result":{},"timestamp":1})");
    }
    const engine::Value item = engine::Value::Map{{"api", "largedata"}, {"userDataS3", kept}};
    return R"({"status":"ok","result":[)" + engine::WriteJson(item) + R"(],"timestamp":1})";
  };
  store.UploadCloudSave();
  store.UploadCloudSave();
  RunFrames(4);
  // Two uploads in a row become one request.
  EXPECT_EQ(uploads, 1);
  store.DownloadCloudSave(keep);
  store.DownloadCloudSave(keep);
  RunFrames(3);
  // Both callers get the save, with the 7 that was set at the start.
  EXPECT_EQ(std::exchange(answers, {}), "7,7,");

  // Without a root object nothing can be sent, which is an answer too.
  End();
  // With a token set, the missing root is what the answer "none" has to come from. No frame is
  // run, so it must come inside the call.
  BvAuthentication::Instance().authToken = "token";
  SaveDataHelper::Instance().DownloadCloudSave(keep);
  EXPECT_EQ(answers, "none,");
}

}  // namespace
}  // namespace framework
