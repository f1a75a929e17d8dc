/*
 * Answers requests by calling a handler in the same process. Start turns the request into the
 * query a server would see and stores it with a deadline; Step asks the handler once for each
 * call, then looks at every step whether an answer is there or the time is up. A handler may
 * therefore answer many steps later.
 */
#include "engine/net/DirectTransport.h"

#include "engine/base/Clock.h"
#include "engine/base/Files.h"
#include "engine/base/Url.h"

namespace engine {

void DirectTransport::Start(Http::Id id, const Http::Request& request) {
  const std::string_view address = request.address;
  const size_t host = address.find("://");
  const size_t path = host == std::string_view::npos ? host : address.find('/', host + 3);
  Http::Fields headers = request.headers;
  // SetBody reads the form's fields only when it finds this type.
  if (!request.form.empty()) headers["Content-Type"] = "application/x-www-form-urlencoded";
  HttpQuery query(request.method, path == std::string_view::npos ? "/" : address.substr(path), headers);
  query.SetBody(request.form.empty() ? request.body : FormEncode(request.form));
  const double patience = request.timeoutSeconds > 0 ? request.timeoutSeconds : HUGE_VAL;
  calls_.emplace(id, Call{std::move(query), {}, request.file, Clock::RealSeconds() + patience});
}

std::optional<Http::Reply> DirectTransport::ReplyTo(const Call& call) {
  if (!call.answer.IsGiven()) {
    if (Clock::RealSeconds() < call.deadline) return std::nullopt;
    return Http::Reply{.outcome = Http::Outcome::ConnectionError, .error = "Request timeout"};
  }
  const auto& content = call.answer.GetContent();
  if (!content) return Http::Reply{.outcome = Http::Outcome::ConnectionError, .error = "Nobody answered"};
  Http::Reply reply = ReplyOf(content->status, call.query.method == "HEAD" ? "" : content->body);
  if (call.file.empty() || !reply.IsSuccess()) return reply;
  try {
    // The body moves to the file, so a reply that was written there carries none.
    Files::Write(call.file, std::exchange(reply.body, {}));
  } catch (const FileError& error) {
    reply.outcome = Http::Outcome::DataProcessingError;
    reply.error = error.what();
  }
  return reply;
}

std::vector<std::pair<Http::Id, Http::Reply>> DirectTransport::Step() {
  std::vector<std::pair<Http::Id, Http::Reply>> replies;
  for (auto& [id, call] : calls_) {
    if (!std::exchange(call.isAsked, true)) Ask(handler_, call.query, call.answer);
    if (auto reply = ReplyTo(call)) replies.emplace_back(id, std::move(*reply));
  }
  // Erased only now, because erasing inside the loop would invalidate its iterator.
  for (const auto& [id, reply] : replies) calls_.erase(id);
  return replies;
}

}  // namespace engine
