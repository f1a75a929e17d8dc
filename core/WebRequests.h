#pragma once

#include <string>
#include <string_view>

#include "core/Promise.h"
#include "engine/net/Http.h"

namespace core {

// Requests whose replies are promised.
//
//   auto reply = WebRequests::PromiseText({.address = address, .timeoutSeconds = 30});
//   reply.Succeeded(Callback<const std::string&>::To<&Session::OnBirthdate>(this)).AwaitFrameTask();
class WebRequests {
 public:
  using Request = engine::Http::Request;
  using Reply = engine::Http::Reply;

  // Settles with the reply's text. It fails with the error's text, or with a reply that holds
  // `errorSubstring`; it is forgotten, with "NotReachable", when there is no network to ask. A given promise
  // is the one that is returned. `id` is there for whoever wants to abort the request, and 0 when none was
  // sent.
  static Promise<std::string> PromiseText(Request request, std::string errorSubstring = {},
                                          Promise<std::string> promise = Promise<std::string>(),
                                          engine::Http::Id* id = nullptr);

  // For whoever sends requests himself.
  static bool Succeeded(const Reply& reply) { return reply.IsSuccess(); }
  static std::string GetErrorInfo(const Reply& reply);
};

}  // namespace core
