/*
 * Sends text requests and turns each reply into the outcome of a promise. PromiseText first deals
 * with what can't be sent, then hands the promise to the callback of the request, where Settle
 * decides between success and failure.
 */
#include "core/WebRequests.h"

#include "engine/net/Reachability.h"

namespace core {
namespace {

// An empty errorSubstring has to be left out of the search, as it would be found in every body and
// fail every good reply.
void Settle(Promise<std::string> promise, const WebRequests::Reply& reply,
            const std::string& errorSubstring) {
  if (!reply.IsSuccess()) {
    promise.FailWith(reply.error);
  } else if (!errorSubstring.empty() && reply.body.find(errorSubstring) != std::string::npos) {
    promise.FailWith(reply.body);
  } else {
    promise.CompleteWith(reply.body);
  }
}

}  // namespace

Promise<std::string> WebRequests::PromiseText(Request request, std::string errorSubstring,
                                              Promise<std::string> promise, engine::Http::Id* id) {
  // Set first, so that both early returns leave 0.
  if (id) *id = 0;
  if (!engine::IsOnline()) {
    return promise.Maybe("NotReachable").Forget();
  }
  if (!request.file.empty()) {
    return promise.FailWith(
        std::invalid_argument("a reply that goes to a file is no text: the request needs its memory buffer"));
  }
  // The callback keeps a copy of the promise, which shares its outcome with the one returned
  // below.
  const auto sent = engine::Http::Send(
      std::move(request), [promise, errorSubstring = std::move(errorSubstring)](const Reply& reply) {
        Settle(promise, reply, errorSubstring);
      });
  if (id) *id = sent;
  return promise;
}

std::string WebRequests::GetErrorInfo(const Reply& reply) {
  return engine::Format("result={0}, error=\"{1}\"\nresponse={2}", reply.outcome, reply.error, reply.body);
}

}  // namespace core
