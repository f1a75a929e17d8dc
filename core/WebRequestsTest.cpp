/*
 * Runs WebRequests against a transport that answers in place of a server. The fixture sets the
 * reachability and the transport, Ask sends a request and steps Http by hand until the reply is
 * in, and asked tells how often the transport was reached. The tests cover a reply's outcome, a
 * missing network and a request that is refused.
 */
#include <gtest/gtest.h>

#include "core/WebRequests.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/net/DirectTransport.h"
#include "engine/net/Reachability.h"

namespace core {
namespace {

class WebRequestsTest : public testing::Test {
 protected:
  WebRequestsTest() {
    engine::SetReachability(engine::Reachability::LocalNetwork);
    engine::Http::SetTransport(std::make_unique<engine::DirectTransport>(
        [this](const engine::HttpQuery& query, const engine::HttpAnswer& answer) {
          ++asked;
          answer.Send({.status = query.path == "/well" ? 200 : 500, .body = "a \"sad\" story"});
        }));
  }
  ~WebRequestsTest() override { engine::ResetStatics(); }

  static Promise<std::string> Ask(const std::string& path, const std::string& errorSubstring = {}) {
    const auto promise = WebRequests::PromiseText({.address = "http://here" + path}, errorSubstring);
    engine::Http::Step();
    engine::Http::Step();
    return promise;
  }

  int asked = 0;
};

TEST_F(WebRequestsTest, PromiseWhatComesBack) {
  // The quotes belong to the substring: "sad" with its quotes is in the body, so a reply with
  // status 200 fails, and its whole body becomes the value. With status 500 the value is the
  // error's text instead.
  const std::tuple<const char*, const char*, PromiseState, const char*> cases[] = {
      {"/well", "", PromiseState::Succeeded, "a \"sad\" story"},
      {"/well", "\"happy\"", PromiseState::Succeeded, "a \"sad\" story"},
      {"/well", "\"sad\"", PromiseState::Failed, "a \"sad\" story"},
      {"/badly", "", PromiseState::Failed, "HTTP error 500"}};
  for (const auto& [path, errorSubstring, state, value] : cases) {
    const auto promise = Ask(path, errorSubstring);
    EXPECT_EQ(promise.GetState(), state) << path << errorSubstring;
    EXPECT_EQ(promise.Value(), value);
  }
}

TEST_F(WebRequestsTest, AskNobodyWithoutANetwork) {
  engine::SetReachability(engine::Reachability::None);
  const auto promise = Ask("/well");
  EXPECT_TRUE(promise.IsForgotten());
  EXPECT_EQ(promise.Value(), "NotReachable");
  // The promise is settled before anything is sent, so even the steps in Ask bring nothing to the
  // transport.
  EXPECT_EQ(asked, 0);
}

TEST_F(WebRequestsTest, RefuseAReplyThatWouldGoToAFile) {
  const engine::LogCapture quiet;
  const Promise<std::string> given(true);
  // Starts as 1, so that the 0 below shows that PromiseText has written it.
  engine::Http::Id id = 1;
  const auto promise = WebRequests::PromiseText({.address = "http://here/well", .file = "x"}, "", given, &id);
  // Looks at the promise passed in, not at the returned one, to see that both share the outcome.
  EXPECT_TRUE(given.IsFailed());
  EXPECT_EQ(id, 0);
  // A request that was queued in spite of the refusal would reach the transport here.
  engine::Http::Step();
  EXPECT_EQ(asked, 0);
}

}  // namespace
}  // namespace core
