/*
 * Builds the query a handler sees and carries back its answer. Copies of an HttpAnswer share one
 * state, so a handler can keep one while the caller polls another.
 */
#include "engine/net/HttpHandler.h"

#include "engine/base/Log.h"
#include "engine/base/Text.h"
#include "engine/base/Url.h"

namespace engine {

HttpQuery::HttpQuery(std::string method, std::string_view target, const Http::Fields& headers)
    : method(std::move(method)) {
  for (const auto& [name, value] : headers) {
    this->headers[ToLower(name)] = value;
  }
  const size_t end = std::min(target.find('?'), target.size());
  path = PercentDecode(target.substr(0, end));
  if (end == target.size()) return;
  parameters = target.substr(end + 1);
  fields = FormDecode(parameters);
}

void HttpQuery::SetBody(std::string content) {
  body = std::move(content);
  const std::string* type = headers.Find("content-type");
  if (!type || !type->starts_with("application/x-www-form-urlencoded")) return;
  // A form's field replaces one of the same name from the address.
  for (const auto& [name, value] : FormDecode(body)) fields[name] = value;
}

void HttpAnswer::Send(Content content) const {
  if (!std::exchange(state_->isGiven, true)) state_->content = std::move(content);
}

void HttpAnswer::HangUp() const {
  // Given but without content is what tells the caller that nobody will answer.
  state_->isGiven = true;
}

void Ask(const HttpHandler& handler, const HttpQuery& query, const HttpAnswer& answer) {
  try {
    handler(query, answer);
  } catch (const std::exception& failure) {
    Log::Exception(failure);
    // Has no effect if the handler had already answered before it raised.
    answer.Send({.status = 500});
  }
}

}  // namespace engine
