/*
 * Serves HTTP on non-blocking sockets, a little in each Step. A connection collects bytes while
 * Asking, is Waiting once the handler has its query, sends the reply while Answering, and is
 * Leaving until the other side closes. Whenever a connection's Step returns false it is erased,
 * and its destructor closes the socket. The limits on size, number and time bear mainly on those
 * still Asking.
 */
#include "engine/net/HttpServer.h"

#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <charconv>
#include <system_error>

#include "engine/base/Text.h"

namespace engine {
namespace {

constexpr std::string_view kLineEnd = "\r\n";
constexpr std::string_view kHeadEnd = "\r\n\r\n";
constexpr std::string_view kScheme = "http://";

// None when this is no request.
std::optional<HttpQuery> ReadHead(std::string_view text) {
  // Takes a line and its ending off the front. The last line has no ending, so both lengths are
  // capped at what is left.
  const auto takeLine = [&text] {
    const size_t end = std::min(text.find(kLineEnd), text.size());
    const std::string_view line = text.substr(0, end);
    text.remove_prefix(std::min(end + kLineEnd.size(), text.size()));
    return line;
  };
  const auto words = Split(takeLine(), ' ');
  // "GET /a HTTP/1.1" passes; a target that is a whole address doesn't, as it has to start with a
  // slash.
  if (words.size() != 3 || !words[1].starts_with('/') || !words[2].starts_with("HTTP/1."))
    return std::nullopt;
  Http::Fields headers;
  while (!text.empty()) {
    const std::string_view line = takeLine();
    const size_t colon = line.find(':');
    if (colon == std::string_view::npos) return std::nullopt;
    headers[line.substr(0, colon)] = Trim(line.substr(colon + 1));
  }
  return HttpQuery(std::string(words[0]), words[1], headers);
}

}  // namespace

// One request and its answer; whoever has more to ask connects again.
struct HttpServer::Connection {
  enum class State { Asking, Waiting, Answering, Leaving };

  explicit Connection(int socket) : socket(socket) {}
  ~Connection() { close(socket); }

  // False once the other side is gone.
  bool Receive();
  bool Send();
  void TakeRequest(const HttpServer& server);
  // The status that refuses the request, or 0.
  int Judge(const HttpServer& server);
  void Answer(const HttpAnswer::Content& content);
  bool Step(const HttpServer& server);

  int socket;
  State state = State::Asking;
  std::chrono::steady_clock::time_point since = std::chrono::steady_clock::now();
  // The head and what follows it at first; once the head is read, only the body.
  std::string received;
  // Set as soon as the head could be read, which also tells TakeRequest not to judge it again.
  std::optional<HttpQuery> query;
  size_t bodyLength = 0;
  HttpAnswer answer;
  std::string reply;
  size_t sent = 0;
};

bool HttpServer::Connection::Receive() {
  // With 64 KiB a read, that is at most 4 MiB for each connection in a step.
  constexpr int kMostReads = 64;  // so that nobody who sends without end can hold up the game
  std::array<char, 64 * 1024> bytes;
  for (int i = 0; i < kMostReads; ++i) {
    const ssize_t count = recv(socket, bytes.data(), bytes.size(), 0);
    // EAGAIN means that there is nothing more for now, which is no failure.
    if (count < 0) return errno == EAGAIN || errno == EINTR;
    if (count == 0) return false;
    // Later bytes are dropped, but still read, since that is how a closed connection is noticed.
    if (state == State::Asking) received.append(bytes.data(), static_cast<size_t>(count));
  }
  return true;
}

bool HttpServer::Connection::Send() {
  while (sent < reply.size()) {
    // May take only a part, and `sent` remembers where the next step goes on. MSG_NOSIGNAL turns a
    // broken connection into an error instead of a signal that would end the process.
    const ssize_t count = send(socket, reply.data() + sent, reply.size() - sent, MSG_NOSIGNAL);
    if (count < 0) return errno == EAGAIN || errno == EINTR;
    sent += static_cast<size_t>(count);
  }
  // Closing now could throw away what the other side has not read yet.
  shutdown(socket, SHUT_WR);
  state = State::Leaving;
  return true;
}

// Also returns 0 while the head is incomplete; the caller tells the two apart by whether `query`
// is set.
int HttpServer::Connection::Judge(const HttpServer& server) {
  const Limits& limits = server.limits_;
  const size_t end = received.find(kHeadEnd);
  if (end == std::string::npos) return received.size() > limits.head ? 431 : 0;
  if (end > limits.head) return 431;
  query = ReadHead(std::string_view(received).substr(0, end));
  if (!query) return 400;
  // What came along behind the head is the start of the body and has to stay.
  received.erase(0, end + kHeadEnd.size());
  const std::string* host = query->headers.Find("host");
  const std::string* origin = query->headers.Find("origin");
  // The port has to be there too: at port 8080 "localhost:8080" is accepted and "localhost" is
  // not.
  if (host && !server.IsOwnAddress(*host)) return 403;
  if (origin && !(origin->starts_with(kScheme) && server.IsOwnAddress(origin->substr(kScheme.size()))))
    return 403;
  // Bodies in chunks aren't read here, so the client is asked for a length.
  if (query->headers.Contains("transfer-encoding")) return 411;
  const std::string* length = query->headers.Find("content-length");
  if (!length) return 0;
  const auto [last, error] = std::from_chars(length->data(), length->data() + length->size(), bodyLength);
  // "12x" stops at the x and "-1" is no unsigned number, so both get 400. A number too large for
  // size_t is well formed and gets 413 below.
  if (error == std::errc::invalid_argument || last != length->data() + length->size()) return 400;
  return error != std::errc() || bodyLength > limits.body ? 413 : 0;
}

void HttpServer::Connection::TakeRequest(const HttpServer& server) {
  if (!query) {
    if (const int refusal = Judge(server)) return Answer({.status = refusal});
  }
  // Either the head or the body is still incomplete; the next step tries again.
  if (!query || received.size() < bodyLength) return;
  // Cuts off whatever was sent beyond the announced length.
  received.resize(bodyLength);
  query->SetBody(std::move(received));
  state = State::Waiting;
  Ask(server.handler_, *query, answer);
}

void HttpServer::Connection::Answer(const HttpAnswer::Content& content) {
  state = State::Answering;
  // The reason after the status is left out, but the space before it is required.
  reply = Format("HTTP/1.1 {0} \r\nContent-Type: {1}\r\nContent-Length: {2}\r\nConnection: close\r\n\r\n",
                 content.status, content.type, content.body.size());
  // A HEAD reply announces the body's length without sending it.
  if (!query || query->method != "HEAD") reply += content.body;
}

bool HttpServer::Connection::Step(const HttpServer& server) {
  if (!Receive()) return false;
  if (state == State::Asking) TakeRequest(server);
  // Not an else: a handler that answers at once has its reply sent in the same step.
  if (state == State::Waiting && answer.IsGiven()) {
    if (!answer.GetContent()) return false;
    Answer(*answer.GetContent());
  }
  if (state == State::Answering) return Send();
  const std::chrono::duration<double> age = std::chrono::steady_clock::now() - since;
  // The age counts from the accept and limits Asking and Leaving; a handler may take as long as it
  // needs.
  return state == State::Waiting || age.count() < server.limits_.secondsToAsk;
}

HttpServer::HttpServer(HttpHandler handler, int port, Limits limits)
    : handler_(std::move(handler)), limits_(limits) {
  const auto fail = [this](const char* doing) {
    const std::system_error error(errno, std::generic_category(), doing);
    // A constructor that throws gets no destructor call, so the socket is closed here, after errno
    // has been read.
    if (listener_ >= 0) close(listener_);
    throw error;
  };
  listener_ = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
  if (listener_ < 0) fail("no socket for a server");
  const int yes = 1;
  // Lets a restarted server take its port again while old connections to it are still timing out.
  setsockopt(listener_, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
  sockaddr_in address{.sin_family = AF_INET,
                      .sin_port = htons(static_cast<uint16_t>(port)),
                      .sin_addr = {htonl(INADDR_LOOPBACK)}};
  auto* const where = reinterpret_cast<sockaddr*>(&address);
  socklen_t size = sizeof address;
  if (bind(listener_, where, size) != 0 || listen(listener_, SOMAXCONN) != 0) {
    fail(("no server at port " + std::to_string(port)).c_str());
  }
  // For port 0 this gives the port that the system chose, which Address and IsOwnAddress need.
  getsockname(listener_, where, &size);
  port_ = ntohs(address.sin_port);
}

HttpServer::~HttpServer() {
  close(listener_);
}

std::string HttpServer::Address() const {
  return "http://127.0.0.1:" + std::to_string(port_);
}

bool HttpServer::IsOwnAddress(std::string_view host) const {
  const std::string port = ":" + std::to_string(port_);
  return host == "127.0.0.1" + port || host == "localhost" + port;
}

void HttpServer::Accept() {
  // Not more than there are places, so that those who come last have a frame to ask.
  for (size_t i = 0; i < limits_.connections; ++i) {
    const int socket = accept4(listener_, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
    if (socket < 0) return;
    connections_.push_back(std::make_unique<Connection>(socket));
  }
}

void HttpServer::MakeRoom() {
  const auto isAsking = [](const auto& connection) { return connection->state == Connection::State::Asking; };
  while (connections_.size() > limits_.connections) {
    // New connections are added at the end, so the first one found is the oldest still asking. If
    // none is, the number may stay above the limit.
    const auto first = std::ranges::find_if(connections_, isAsking);
    if (first == connections_.end()) break;
    connections_.erase(first);
  }
  const auto held = [&](const auto& connection) {
    return isAsking(connection) ? connection->received.size() : 0;
  };
  size_t all = 0;
  for (const auto& connection : connections_) all += held(connection);
  // Drops the largest first: with a limit of 32 MiB, 15 + 12 + 10 = 37 loses the 15 and leaves 22.
  // A total above the limit means that somebody holds bytes, so the largest is always one that is
  // still asking.
  while (all > limits_.all) {
    const auto largest = std::ranges::max_element(connections_, {}, held);
    all -= held(*largest);
    connections_.erase(largest);
  }
}

// Room is made last, so that a request completed in this step has already reached the handler and
// can't be dropped.
void HttpServer::Step() {
  Accept();
  std::erase_if(connections_, [this](auto& connection) { return !connection->Step(*this); });
  MakeRoom();
}

}  // namespace engine
