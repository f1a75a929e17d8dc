#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

#include "engine/base/OrderedMap.h"

namespace engine {

class HttpTransport;

// Requests to servers, many at once, all on the main thread. Nothing is answered inside `Send`: replies come
// in `Step`, which the loop calls once a frame.
//
//   Http::Send({.method = "POST", .address = address, .form = {{"appName", name}}, .timeoutSeconds = 30},
//              Callback<const Http::Reply&>::To<&ServerTime::OnReply>(this));
class Http {
 public:
  using Fields = OrderedMap<std::string, std::string>;

  struct Request {
    std::string method = "GET";
    std::string address;
    Fields headers;
    std::string body;
    Fields form;                // sent URL-encoded in this order, in place of the body
    double timeoutSeconds = 0;  // none for 0 and below
    std::string file;           // where the reply goes instead of memory; kept only when it is whole
  };

  enum class Outcome { Success, ConnectionError, ProtocolError, DataProcessingError };

  struct Reply {
    Outcome outcome = Outcome::Success;
    int status = 0;     // 0 when no answer arrived
    std::string body;   // also that of an error
    std::string error;  // empty on success, "Request timeout" when time ran out

    bool IsSuccess() const { return outcome == Outcome::Success; }
  };

  // Never the same twice in a process, and never 0.
  using Id = uint64_t;

  // `done` is called exactly once, unless the request is aborted.
  static Id Send(Request request, std::function<void(const Reply&)> done);
  static void Abort(Id id);
  // False as soon as the reply is being handed over.
  static bool IsRunning(Id id);

  static void Step();

  // Replaces the network for this run.
  static void SetTransport(std::unique_ptr<HttpTransport> transport);
};

}  // namespace engine
