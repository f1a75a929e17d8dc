#pragma once

#include <memory>
#include <optional>

#include "engine/net/Http.h"
#include "engine/scene/FrameTask.h"

namespace framework {

// A request for a frame task to wait for. It ends when the task does.
//
//   const HttpExchange exchange({.address = address});
//   co_await exchange.UntilDone();
//   exchange.Reply() ...
class HttpExchange {
 public:
  explicit HttpExchange(engine::Http::Request request)
      : id_(engine::Http::Send(std::move(request),
                               [reply = reply_](const engine::Http::Reply& arrived) { *reply = arrived; })) {}
  ~HttpExchange() { engine::Http::Abort(id_); }
  HttpExchange(const HttpExchange&) = delete;
  HttpExchange& operator=(const HttpExchange&) = delete;

  engine::Wait UntilDone() const {
    return engine::Wait::Until([reply = reply_] { return reply->has_value(); });
  }
  const engine::Http::Reply& Reply() const { return **reply_; }

 private:
  std::shared_ptr<std::optional<engine::Http::Reply>> reply_ =
      std::make_shared<std::optional<engine::Http::Reply>>();
  engine::Http::Id id_;
};

}  // namespace framework
