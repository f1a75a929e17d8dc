#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/net/Http.h"

namespace engine {

// A request as a server sees it.
struct HttpQuery {
  std::string method;
  std::string path;  // decoded, without what follows a "?"
  Http::Fields headers;
  Http::Fields fields;  // decoded, of the address and then of a form
  std::string body;

  // None when there is no such field or header. Headers are found in any case of letters.
  const std::string* Field(std::string_view name) const;
  const std::string* Header(std::string_view name) const;
};

// The way back to whoever asked. It may be copied and kept, and used in a later frame; only the first use
// counts. Who never uses it lets the caller wait.
class HttpAnswer {
 public:
  struct Content {
    int status = 200;
    std::string type = "application/json";
    std::string body;
  };

  void Send(Content content) const;
  // Ends the connection without a word.
  void HangUp() const;

  bool IsGiven() const { return state_->isGiven; }
  // None after `HangUp`.
  const std::optional<Content>& GetContent() const { return state_->content; }

 private:
  struct State {
    bool isGiven = false;
    std::optional<Content> content;
  };
  std::shared_ptr<State> state_ = std::make_shared<State>();
};

using HttpHandler = std::function<void(const HttpQuery& query, const HttpAnswer& answer)>;

}  // namespace engine
