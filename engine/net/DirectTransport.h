#pragma once

#include <map>

#include "engine/net/HttpHandler.h"
#include "engine/net/HttpTransport.h"

namespace engine {

// Hands requests to a server's handler within the process, without a network: for tests, and for runs that
// must go the same way every time. The handler is asked in the next step, whatever the address's host, and
// time runs out by the game's clock.
class DirectTransport : public HttpTransport {
 public:
  explicit DirectTransport(HttpHandler handler) : handler_(std::move(handler)) {}

  void Start(Http::Id id, const Http::Request& request) override;
  void Abort(Http::Id id) override { calls_.erase(id); }
  std::vector<std::pair<Http::Id, Http::Reply>> Step() override;

 private:
  struct Call {
    HttpQuery query;
    HttpAnswer answer;
    std::string file;
    double deadline;
    bool isAsked = false;
  };

  static std::optional<Http::Reply> ReplyTo(const Call& call);

  HttpHandler handler_;
  std::map<Http::Id, Call> calls_;
};

}  // namespace engine
