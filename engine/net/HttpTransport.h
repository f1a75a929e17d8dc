#pragma once

#include <string>
#include <utility>
#include <vector>

#include "engine/net/Http.h"

namespace engine {

// What carries requests to whoever answers them.
class HttpTransport {
 public:
  virtual ~HttpTransport() = default;

  virtual void Start(Http::Id id, const Http::Request& request) = 0;
  virtual void Abort(Http::Id id) = 0;
  // The requests that have ended since the last call.
  virtual std::vector<std::pair<Http::Id, Http::Reply>> Step() = 0;
};

// An answer that arrived, judged by its status.
Http::Reply ReplyOf(int status, std::string body);

}  // namespace engine
