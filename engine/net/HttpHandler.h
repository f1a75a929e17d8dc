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
  // `target` is what follows the host in an address.
  HttpQuery(std::string method, std::string_view target, const Http::Fields& headers);
  void SetBody(std::string content);

  std::string method;
  std::string path;        // decoded, without what follows a "?"
  Http::Fields headers;    // their names in lower case
  Http::Fields fields;     // decoded, those of the address and then those of a form
  std::string parameters;  // those of the address as they came, where a name may stand twice
  std::string body;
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

// A handler that raises is logged, and its caller gets the status 500.
void Ask(const HttpHandler& handler, const HttpQuery& query, const HttpAnswer& answer);

}  // namespace engine
