/*
 * Sends queries straight to the backend's handler and checks both the answers and the
 * "events.jsonl" they leave in a scratch folder. The fixture is made anew for each test, with a
 * folder and a backend set up on it; Ask makes one request and Events reads back what was kept.
 * What a test sent before is the state that its later requests meet, so the order of the calls
 * matters.
 */
#include <gtest/gtest.h>

#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/base/Text.h"
#include "platform/Backend.h"

namespace platform {
namespace {

class AnalyticsEndpointsTest : public testing::Test {
 protected:
  // The body of a destructor runs before the members go, so the backend still exists while the
  // statics are reset.
  ~AnalyticsEndpointsTest() override { engine::ResetStatics(); }

  // The status, and the body if it says anything.
  std::string Ask(const std::string& path, const std::string& body, const std::string& key = "key",
                  const std::string& method = "POST") {
    engine::HttpQuery query(method, path, {{"x-zephra-cloud-api-key", key}});
    query.SetBody(body);
    engine::HttpAnswer answer;
    backend->Handler()(query, answer);
    // The body counts for a 200 only; a refusal is compared by its bare number, such as "507",
    // whatever its text.
    return std::to_string(answer.GetContent()->status) +
           (answer.GetContent()->status == 200 ? answer.GetContent()->body : "");
  }
  std::string Events() { return engine::Files::ReadText(backend->PathOf("events.jsonl")); }

  // The order of these members matters: the setup takes the path of the folders, and the backend
  // takes the setup. They go in reverse, the backend before its folder.
  engine::ScratchFolders folders;
  const Backend::Setup setup{.folder = folders.Path(),
                             .apps = {{"app", "public", "secret", "key"}, {"keyless"}}};
  std::optional<Backend> backend{setup};
};

TEST_F(AnalyticsEndpointsTest, KeepsEachLogOnce) {
  const engine::LogCapture log;
  const std::string a = R"({"uuid":"a","type":"e","name":"x","at_millis":1})";
  const std::string b = R"({"uuid":"b","type":"s","at_millis":2})";
  EXPECT_EQ(Ask("/analytics/sendRawData", a), "200{}");
  // The batch holds a again, an entry with neither type nor time, and b. The bad entry is logged
  // and left out, and the answer is a 200 all the same.
  EXPECT_EQ(Ask("/analytics/sendRawDataBatch", R"({"data":[)" + a + R"(,{"uuid":"c"},)" + b + "]}"), "200{}");
  EXPECT_TRUE(log.Contains("something that is no log"));
  // A new backend on the same folder, as after a restart, must still know that b was kept.
  backend.emplace(setup);
  EXPECT_EQ(Ask("/analytics/sendRawData", b), "200{}");
  EXPECT_EQ(Events(), a + "\n" + b + "\n");
}

TEST_F(AnalyticsEndpointsTest, SaysSoWhenThereIsNoRoomAndTakesTheSameLater) {
  const std::string a = R"({"uuid":"a","type":"s","at_millis":1})";
  const std::string b = R"({"uuid":"b","type":"s","at_millis":2})";
  const std::string both = R"({"data":[)" + a + "," + b + "]}";
  EXPECT_EQ(Ask("/analytics/sendRawData", a), "200{}");
  {
    const engine::LogCapture log;
    const engine::DiskFault full(a.size());
    EXPECT_EQ(Ask("/analytics/sendRawDataBatch",
                  R"({"data":[)" + b + R"(,{"uuid":"c","type":"s","at_millis":3}]})"),
              "507");
  }
  // Nothing of the failed batch may stay, not even b, which came first in it.
  EXPECT_EQ(Events(), a + "\n");
  // After the failure b must not count as kept, or it would be dropped here as a repetition, as a
  // is.
  EXPECT_EQ(Ask("/analytics/sendRawDataBatch", both), "200{}");
  EXPECT_EQ(Events(), a + "\n" + b + "\n");
}

TEST_F(AnalyticsEndpointsTest, KeepsTheNewestLogsOnly) {
  const std::string filling(1 << 20, 'x');
  const auto send = [&](int number) {
    Ask("/analytics/sendRawData", R"({"uuid":")" + std::to_string(number) +
                                      R"(","type":"s","at_millis":1,"text":")" + filling + R"("})");
  };
  // Forty logs of over 1 MiB each come to more than 40 MiB, well above the 25 MiB allowed below,
  // so old ones have to go.
  for (int i = 0; i < 40; ++i) send(i);
  send(30);  // it is still there, in the older piece
  size_t bytes = 0;
  for (const std::string& file : engine::Files::List(folders.Path()))
    bytes += engine::Files::ReadBytes(file).size();
  EXPECT_LT(bytes, 25 << 20);
  EXPECT_NE(Events().find(R"("uuid":"39")"), std::string::npos);
  // Had the second 30 been taken for a new log, it would stand here after 39.
  EXPECT_EQ(Events().find(R"("uuid":"30")"), std::string::npos);
}

TEST_F(AnalyticsEndpointsTest, RefusesWhatTheRealOneWould) {
  EXPECT_EQ(Ask("/analytics/verifyApiKey", "", "key", "GET"), "200{}");
  EXPECT_EQ(Ask("/analytics/verifyApiKey", "", "guess", "GET"), "403");
  EXPECT_EQ(Ask("/analytics/sendRawData", "{}", ""), "403");
  EXPECT_EQ(Ask("/analytics/sendRawData", "[{"), "400");
  EXPECT_EQ(Ask("/analytics/sendRawDataBatch", "{}"), "400");
  EXPECT_EQ(Ask("/analytics/sendRawData", "{}", "key", "GET"), "405");
}

TEST_F(AnalyticsEndpointsTest, RemembersWhenADeviceWasNew) {
  EXPECT_EQ(Ask("/analytics/getBirthdate", R"({"device_uuid":"d","birth_date":50})"),
            R"(200{"birth_date":50})");
  EXPECT_EQ(Ask("/analytics/getBirthdate", R"({"device_uuid":"d","birth_date":70})"),
            R"(200{"birth_date":50})");
  // The device is known by now, yet a query without "birth_date" is refused.
  EXPECT_EQ(Ask("/analytics/getBirthdate", R"({"device_uuid":"d"})"), "400");
}

}  // namespace
}  // namespace platform
