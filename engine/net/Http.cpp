#include "engine/net/Http.h"

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "engine/net/CurlTransport.h"

namespace engine {
namespace {

struct State {
  std::unique_ptr<HttpTransport> transport = std::make_unique<CurlTransport>();
  std::unordered_map<Http::Id, std::function<void(const Http::Reply&)>> running;
};

PerRun<State> state;
Http::Id lastId = 0;  // counts on from run to run, so that an old one never fits a new request

}  // namespace

Http::Id Http::Send(Request request, std::function<void(const Reply&)> done) {
  const Id id = ++lastId;
  state->running.emplace(id, std::move(done));
  state->transport->Start(id, request);
  return id;
}

void Http::Abort(Id id) {
  if (state->running.erase(id) > 0) state->transport->Abort(id);
}

bool Http::IsRunning(Id id) {
  return state->running.contains(id);
}

void Http::Step() {
  for (const auto& [id, reply] : state->transport->Step()) {
    const auto request = state->running.extract(id);
    if (!request || !request.mapped()) continue;  // aborted by one of those before it
    try {
      request.mapped()(reply);
    } catch (const std::exception& failure) {  // the others still get their replies
      Log::Exception(failure);
    }
  }
}

void Http::SetTransport(std::unique_ptr<HttpTransport> transport) {
  state->running.clear();
  state->transport = std::move(transport);
}

Http::Reply ReplyOf(int status, std::string body) {
  Http::Reply reply{.status = status, .body = std::move(body)};
  if (status >= 400) {
    reply.outcome = Http::Outcome::ProtocolError;
    reply.error = "HTTP error " + std::to_string(status);
  }
  return reply;
}

}  // namespace engine
