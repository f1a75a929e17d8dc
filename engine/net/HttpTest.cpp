/*
 * Runs the HTTP client against a backend in the same process, once through a server on a real
 * socket and once through a DirectTransport given the same handler, and expects the same results
 * from both. Ask and Send start a request, and its reply comes only as Step drives the server, the
 * client and the fake clock, so a test decides how far things get. The tests after the fixture use
 * raw sockets to give the client or the server broken, oversized or unfinished messages.
 */
#include <gtest/gtest.h>
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "engine/base/Clock.h"
#include "engine/base/Enumeration.h"
#include "engine/base/Files.h"
#include "engine/base/Folders.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/net/DirectTransport.h"
#include "engine/net/Http.h"
#include "engine/net/HttpServer.h"

namespace engine {
namespace {

using namespace std::chrono_literals;

// The abort in AFileIsThereOnlyWhenItIsWhole needs a download that is still under way when its
// file first shows up; a short body could be complete by then.
const std::string kLarge(5'000'000, 'x');

// Answers by path, on the network and without it.
class Backend {
 public:
  void Handle(const HttpQuery& query, const HttpAnswer& answer) {
    const auto text = [&](int status, std::string body) {
      answer.Send({status, "text/plain", std::move(body)});
    };
    if (query.path == "/fields") {
      std::string fields = query.method;
      // Puts order and decoding into one string that a test can compare, such as "POST;a=1 2".
      for (const auto& [name, value] : query.fields) fields += ";" + name + "=" + value;
      text(200, fields);
    } else if (query.path == "/body") {
      text(200, query.headers.Find("x-key") ? *query.headers.Find("x-key") + query.body : "no key");
    } else if (query.path == "/error") {
      text(503, "the reason");
    } else if (query.path == "/large") {
      text(200, kLarge);
    } else if (query.path == "/gone") {
      answer.HangUp();
    } else if (query.path == "/fault") {
      // The client is to see status 500, while the text goes to the log.
      throw std::runtime_error("a fault in the backend");
    } else {
      // Any other path, such as "/late", gets no answer now; the copy lets a test send one later,
      // or never.
      late = answer;
    }
  }

  std::optional<HttpAnswer> late;
};

enum class Way { Network, Direct };

class HttpTest : public testing::TestWithParam<Way> {
 protected:
  // The reset comes first, so that it can't undo the transport set after it.
  HttpTest() {
    ResetStatics();
    if (GetParam() == Way::Direct) Http::SetTransport(std::make_unique<DirectTransport>(handler_));
  }
  // This body runs before the members are destroyed, so the reset happens while handler_ and
  // server_ still exist.
  ~HttpTest() override { ResetStatics(); }

  void Send(Http::Request request) {
    request.address = server_.Address() + request.address;
    last_ = Http::Send(std::move(request), [this](const Http::Reply& reply) { replies_.push_back(reply); });
  }

  // The fake clock moves 1 ms a step, so the 5000 steps StepUntil allows are 5 seconds on it. Over
  // the network the thread sleeps as well, because sockets need real time to deliver.
  void Step() {
    server_.Step();
    Http::Step();
    clock_.Advance(0.001);
    if (GetParam() == Way::Network) std::this_thread::sleep_for(1ms);
  }

  // The bound turns a hang into a failed test. The condition is asked once more after the loop, so
  // it must not change anything.
  void StepUntil(const std::function<bool()>& isOver) {
    for (int i = 0; i < 5000 && !isOver(); ++i) Step();
    EXPECT_TRUE(isOver());
  }

  // The reply may not arrive inside Send, only in a later step, and the extra step at the end
  // would bring out a second call of the same callback. If nothing came, an empty reply is
  // returned, so that the caller's checks fail instead of reading past an empty vector.
  Http::Reply Ask(Http::Request request) {
    replies_.clear();
    Send(std::move(request));
    EXPECT_TRUE(replies_.empty());
    StepUntil([this] { return !replies_.empty(); });
    Step();
    EXPECT_EQ(replies_.size(), 1u);
    return replies_.empty() ? Http::Reply{} : replies_.front();
  }

  ScratchFolders folders_;
  FakeClock clock_;
  Backend backend_;
  // Reaches backend_ through this and is handed to server_, so the three stay in this order: the
  // server is built last and destroyed first.
  HttpHandler handler_ = [this](const auto& query, const auto& answer) { backend_.Handle(query, answer); };
  HttpServer server_{handler_};
  Http::Id last_ = 0;
  std::vector<Http::Reply> replies_;
};

INSTANTIATE_TEST_SUITE_P(, HttpTest, testing::Values(Way::Network, Way::Direct),
                         [](const auto& info) { return EnumText(info.param); });

TEST_P(HttpTest, FormsArriveInTheirOrder) {
  // In "a=1%202" the escape is %20, so the value is "1 2". The field from the address comes before
  // those of the form, and the form keeps its own order, with z ahead of "a b".
  const Http::Request request{
      .method = "POST", .address = "/fields?a=1%202", .form = {{"z", "ä & b=c"}, {"a b", ""}, {"m", "+%"}}};
  EXPECT_EQ(Ask(request).body, "POST;a=1 2;z=ä & b=c;a b=;m=+%");
  EXPECT_EQ(Ask({.address = "/fields"}).body, "GET");
  // The backend does answer "HEAD", but a reply to that method carries no body.
  EXPECT_EQ(Ask({.method = "HEAD", .address = "/fields"}).body, "");
  const std::string json = "{\"a\": \"" + kLarge + "\"}";
  // Sent as X-Key and looked up as x-key: the case of a header's name must not matter.
  EXPECT_EQ(Ask({.method = "POST", .address = "/body", .headers = {{"X-Key", "k"}}, .body = json}).body,
            "k" + json);
}

TEST_P(HttpTest, AnErrorKeepsItsBody) {
  const Http::Reply reply = Ask({.address = "/error"});
  EXPECT_EQ(reply.outcome, Http::Outcome::ProtocolError);
  EXPECT_EQ(reply.status, 503);
  EXPECT_EQ(reply.body, "the reason");
  EXPECT_FALSE(reply.error.empty());

  // Hanging up leaves no status to judge, so this counts as a failed connection, unlike the 503
  // above.
  EXPECT_EQ(Ask({.address = "/gone"}).outcome, Http::Outcome::ConnectionError);
  const LogCapture log;
  EXPECT_EQ(Ask({.address = "/fault"}).status, 500);
  EXPECT_TRUE(log.Contains("a fault in the backend"));
}

TEST_P(HttpTest, TimeRunsOutWithItsOwnText) {
  // Nobody answers "/late". The 0.05 seconds are about 50 steps of the fake clock, far fewer than
  // StepUntil allows.
  const Http::Reply reply = Ask({.address = "/late", .timeoutSeconds = 0.05});
  EXPECT_EQ(reply.outcome, Http::Outcome::ConnectionError);
  EXPECT_EQ(reply.status, 0);
  EXPECT_EQ(reply.error, "Request timeout");
}

TEST_P(HttpTest, ALateAnswerComesUnlessNobodyWaits) {
  Send({.address = "/late"});
  StepUntil([this] { return backend_.late.has_value(); });
  // Waiting alone must not end a request that has no answer yet.
  for (int i = 0; i < 20; ++i) Step();
  EXPECT_TRUE(Http::IsRunning(last_));
  backend_.late->Send({.body = "first"});
  // An answer can be given once; the second is dropped, which the count at the end of the test
  // confirms.
  backend_.late->Send({.body = "second"});
  StepUntil([this] { return !replies_.empty(); });
  EXPECT_EQ(replies_[0].body, "first");
  EXPECT_FALSE(Http::IsRunning(last_));

  // Without this the next wait would be over at once, on the answer left from the first request.
  backend_.late.reset();
  Send({.address = "/late"});
  StepUntil([this] { return backend_.late.has_value(); });
  Http::Abort(last_);
  EXPECT_FALSE(Http::IsRunning(last_));
  backend_.late->Send({});
  for (int i = 0; i < 20; ++i) Step();
  // Still the one reply from the first half: an answer to an aborted request reaches nobody.
  EXPECT_EQ(replies_.size(), 1u);
}

TEST_P(HttpTest, ManyRunAtOnceAndMayEndEachOther) {
  std::vector<Http::Id> ids;
  int replies = 0;
  // The first reply to arrive aborts all 40 requests, its own among them, starts another without a
  // callback and then throws. The client has to bear all of that in the middle of handing out
  // replies.
  const auto done = [&](const Http::Reply&) {
    ++replies;
    for (const Http::Id id : ids) Http::Abort(id);
    Http::Send({.address = server_.Address() + "/fields"}, nullptr);
    throw std::runtime_error("a fault in the game");
  };
  const LogCapture log;
  for (int i = 0; i < 40; ++i) ids.push_back(Http::Send({.address = server_.Address() + "/fields"}, done));
  StepUntil([&] { return replies > 0; });
  // Gives the other 39 time to show up if their abort failed.
  for (int i = 0; i < 20; ++i) Step();
  EXPECT_EQ(replies, 1);
  EXPECT_TRUE(log.Contains("a fault in the game"));
}

TEST_P(HttpTest, AFileIsThereOnlyWhenItIsWhole) {
  const std::string path = Files::Join(Folders::Cache(), "videos/promo.mp4");
  // The body of an error goes into the reply and not into the file, where it would pass for the
  // video.
  EXPECT_EQ(Ask({.address = "/error", .file = path}).body, "the reason");
  EXPECT_FALSE(Files::Exists(path));
  {
    // Lasts to the end of this block, so the requests below can write again.
    const DiskFault full(1000);
    const Http::Reply reply = Ask({.address = "/large", .file = path});
    EXPECT_EQ(reply.outcome, Http::Outcome::DataProcessingError);
    EXPECT_TRUE(reply.error.starts_with("disk full")) << reply.error;
  }
  if (GetParam() == Way::Network) {
    Send({.address = "/large", .file = path});
    const std::string folder = Files::Join(Folders::Cache(), "videos");
    // Something in the folder means the download has begun; aborting it must take the unfinished
    // file away too.
    StepUntil([&] { return !Files::List(folder).empty(); });
    Http::Abort(last_);
    EXPECT_TRUE(Files::List(folder).empty());
  }
  const Http::Reply reply = Ask({.address = "/large", .file = path});
  EXPECT_TRUE(reply.IsSuccess()) << reply.error;
  // What went into the file isn't held in the reply as well.
  EXPECT_TRUE(reply.body.empty());
  EXPECT_EQ(Files::ReadBytes(path), kLarge);
}

// One end of a connection to the loopback address, for what no sound program would send.
class RawSocket {
 public:
  // Owns the handle, whether new or taken from Accept, until the destructor closes it.
  explicit RawSocket(int handle = socket(AF_INET, SOCK_STREAM, 0)) : handle_(handle) {}
  ~RawSocket() { close(handle_); }
  // A copy would close the same handle twice.
  RawSocket(const RawSocket&) = delete;
  RawSocket& operator=(const RawSocket&) = delete;

  // The port is left at 0, so the system picks a free one; getsockname then tells which.
  int Listen() {
    sockaddr_in address{.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof address;
    bind(handle_, reinterpret_cast<sockaddr*>(&address), size);
    listen(handle_, 1);
    getsockname(handle_, reinterpret_cast<sockaddr*>(&address), &size);
    return ntohs(address.sin_port);
  }
  // Blocks until somebody connects, so the client must have been stepped before.
  int Accept() { return accept(handle_, nullptr, nullptr); }
  void Connect(int port) {
    const sockaddr_in address{.sin_family = AF_INET,
                              .sin_port = htons(static_cast<uint16_t>(port)),
                              .sin_addr = {htonl(INADDR_LOOPBACK)}};
    EXPECT_EQ(connect(handle_, reinterpret_cast<const sockaddr*>(&address), sizeof address), 0);
  }
  // With MSG_NOSIGNAL a peer that has hung up causes an error here instead of a signal that ends
  // the process.
  void Send(std::string_view text) { send(handle_, text.data(), text.size(), MSG_NOSIGNAL); }
  // What is there now.
  std::string Receive() {
    std::array<char, 4096> bytes;
    // Doesn't wait: recv gives -1 when nothing is there, which becomes an empty string, just like
    // a closed connection.
    const ssize_t count = recv(handle_, bytes.data(), bytes.size(), MSG_DONTWAIT);
    return {bytes.data(), static_cast<size_t>(std::max<ssize_t>(count, 0))};
  }

 private:
  int handle_;
};

// The three cases are silence, bytes that are no HTTP, and a body that ends after 4 of its
// promised 10 bytes.
TEST(Http, BrokenRepliesAreErrors) {
  for (const std::string_view text :
       {"", "\x01\x02rubbish\r\n\r\n", "HTTP/1.1 200 OK\r\nContent-Length: 10\r\n\r\nhalf"}) {
    RawSocket server;
    const int port = server.Listen();
    std::optional<Http::Reply> reply;
    Http::Send({.address = "http://127.0.0.1:" + std::to_string(port)},
               [&](const auto& got) { reply = got; });
    for (int i = 0; i < 20; ++i) Http::Step();
    {
      // Closing the connection at the end of this block tells the client that no more will come.
      RawSocket connection(server.Accept());
      for (int i = 0; i < 1000 && connection.Receive().empty(); ++i) Http::Step();
      connection.Send(text);
    }
    for (int i = 0; i < 1000 && !reply; ++i) {
      Http::Step();
      std::this_thread::sleep_for(1ms);
    }
    ASSERT_TRUE(reply) << text;
    EXPECT_EQ(reply->outcome, Http::Outcome::ConnectionError) << text;
    EXPECT_NE(reply->error, "") << text;
  }
  ResetStatics();
}

// The limits are small enough to cross by hand: a length of 11 exceeds the body's 10, and 305
// bytes without an end exceed the head's 200. The length of twenty nines doesn't fit into 64 bits
// and must still count as too large.
TEST(HttpServer, RefusesWhatItCantTake) {
  int asked = 0;
  HttpServer server([&](const auto&, const auto& answer) { ++asked, answer.Send({}); }, 0,
                    {.head = 200, .body = 10, .secondsToAsk = 0.05});
  const std::pair<std::string, std::string> cases[] = {
      {"GET / HTTP/1.1\r\n\r\n", "HTTP/1.1 200 "},
      {"GET /\r\n\r\n", "HTTP/1.1 400 "},
      {"GET / HTTP/1.1\r\nno colon\r\n\r\n", "HTTP/1.1 400 "},
      {"POST / HTTP/1.1\r\nContent-Length: 1x\r\n\r\n", "HTTP/1.1 400 "},
      {"POST / HTTP/1.1\r\nContent-Length: 11\r\n\r\n", "HTTP/1.1 413 "},
      {"POST / HTTP/1.1\r\nContent-Length: 99999999999999999999\r\n\r\n", "HTTP/1.1 413 "},
      {"POST / HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\n", "HTTP/1.1 411 "},
      {"GET /" + std::string(300, 'a'), "HTTP/1.1 431 "},
      {"POST / HTTP/1.1\r\nContent-Length: 9\r\n\r\nhalf", ""},  // time runs out
  };
  for (const auto& [request, start] : cases) {
    RawSocket client;
    client.Connect(server.Port());
    client.Send(request);
    std::string reply;
    // The last case stays without a reply, so it runs all 100 rounds, at least 100 ms, which is
    // past the 50 ms the server grants.
    for (int i = 0; i < 100 && reply.empty(); ++i) {
      server.Step();
      reply = client.Receive();
      std::this_thread::sleep_for(1ms);
    }
    // Thirteen characters reach just past the status, as in "HTTP/1.1 200 ".
    EXPECT_EQ(reply.substr(0, 13), start) << request;
  }
  // Only the first case may get as far as the handler.
  EXPECT_EQ(asked, 1);
}

class HttpServerTest : public testing::Test {
 protected:
  HttpServer server{[](const auto& query, const auto& answer) { answer.Send({.body = query.body}); },
                    0,
                    {.body = 3000, .all = 5000, .connections = 4}};

  // The first line of the reply; empty when the server hangs up or says nothing.
  std::string Ask(const std::string& head, const std::string& body = "") {
    RawSocket client;
    client.Connect(server.Port());
    client.Send(head + "\r\nContent-Length: " + std::to_string(body.size()) + "\r\n\r\n" + body);
    std::string reply;
    for (int i = 0; i < 100 && reply.empty(); ++i) {
      server.Step();
      reply = client.Receive();
      std::this_thread::sleep_for(1ms);
    }
    return reply.substr(0, 12);
  }
};

// A Host must name this machine together with the server's port, and an Origin must be local too;
// "null" isn't. NobodyKeepsTheOthersOut sends neither and is served, so only a header that is
// present is judged.
TEST_F(HttpServerTest, AnswersThisMachineOnly) {
  const std::string port = ":" + std::to_string(server.Port());
  const std::pair<std::string, const char*> cases[] = {
      {"Host: 127.0.0.1" + port, "HTTP/1.1 200"},
      {"Host: localhost" + port + "\r\nOrigin: http://localhost" + port, "HTTP/1.1 200"},
      {"Host: page.example" + port, "HTTP/1.1 403"},
      {"Host: 127.0.0.1", "HTTP/1.1 403"},
      {"Host: 127.0.0.1" + port + "\r\nOrigin: http://page.example", "HTTP/1.1 403"},
      {"Host: 127.0.0.1" + port + "\r\nOrigin: null", "HTTP/1.1 403"},
  };
  for (const auto& [headers, reply] : cases) EXPECT_EQ(Ask("GET / HTTP/1.1\r\n" + headers), reply) << headers;
}

TEST_F(HttpServerTest, NobodyKeepsTheOthersOut) {
  // Five times the 4 connections allowed. The vector gets its full size at once, since a RawSocket
  // can't be copied or moved.
  std::vector<RawSocket> silent(20);
  for (RawSocket& client : silent) client.Connect(server.Port());
  EXPECT_EQ(Ask("GET / HTTP/1.1"), "HTTP/1.1 200");

  // Each stays 100 bytes short of its promised 3000, so none is ever finished. Together they bring
  // 8700 bytes, more than the 5000 allowed for all, and yet the next request needs room for 2000.
  std::vector<RawSocket> large(3);
  for (RawSocket& client : large) {
    client.Connect(server.Port());
    client.Send("POST / HTTP/1.1\r\nContent-Length: 3000\r\n\r\n" + std::string(2900, 'x'));
    server.Step();
  }
  EXPECT_EQ(Ask("POST / HTTP/1.1", std::string(2000, 'x')), "HTTP/1.1 200");
}

}  // namespace
}  // namespace engine
