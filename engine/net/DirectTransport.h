#pragma once

#include <map>

#include "engine/net/HttpHandler.h"
#include "engine/net/HttpTransport.h"

namespace engine {

// Hands requests to a server's handler within the process, without a network: for tests, and for runs that
// must go the same way every time. Replies come in the step after the answer; time-outs go by the game's
// clock.
class DirectTransport : public HttpTransport {
 public:
  explicit DirectTransport(HttpHandler handler) : handler_(std::move(handler)) {}

  void Start(Http::Id id, const Http::Request& request) override;
  void Abort(Http::Id id) override;
  std::vector<std::pair<Http::Id, Http::Reply>> Step() override;

 private:
  struct Waiting {
    HttpAnswer answer;
    double deadline;
    std::string file;
  };

  HttpHandler handler_;
  std::map<Http::Id, Waiting> waiting_;
};

}  // namespace engine
