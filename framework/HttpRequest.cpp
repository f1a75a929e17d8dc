/*
 * Builds signed forms and posts them from tasks on the root object. Request adds the public key
 * and the hash, works out the address and starts Post, which waits for the reply and turns it into
 * the three arguments of the callback. Send goes through Request and answers by itself when no
 * task was started. The address of the backend is held for the run, and SetBackend affects just
 * the requests made after it.
 */
#include "framework/HttpRequest.h"

#include <stdexcept>

#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "framework/AES.h"
#include "framework/BvDebug.h"
#include "framework/Deployment.h"
#include "framework/GlobalContext.h"
#include "framework/HttpExchange.h"
#include "framework/SceneObjectApi.h"
#include "framework/Secrets.h"
#include "platform/FormSignature.h"

namespace framework {
namespace {

engine::PerRun<std::string> backend([] { return std::string(Deployment::Backend); });

void Add(HttpRequest::Fields& fields, std::string_view name, std::string value) {
  // A caller's own "publicKey" or "hash" is refused rather than silently replaced.
  if (fields.Contains(name)) throw std::invalid_argument("the field \"" + std::string(name) + "\" is taken");
  fields[name] = std::move(value);
}

// The parameters are taken by value because the task goes on after Request has returned. The
// exchange lives in the task, so stopping the task also aborts the request.
engine::FrameTask Post(engine::Http::Request request, HttpRequest::HttpResponseCallback callback) {
  const HttpExchange exchange(std::move(request));
  co_await exchange.UntilDone();
  const engine::Http::Reply& reply = exchange.Reply();
  // A refusal reads like "503:HTTP error 503".
  const std::string error = reply.IsSuccess() ? "" : std::to_string(reply.status) + ":" + reply.error;
  if (callback) callback(reply.IsSuccess(), reply.body, error);
}

}  // namespace

engine::TaskHandle HttpRequest::Request(std::string_view api, Fields parameters, const PlatformData& platform,
                                        HttpResponseCallback callback, int requestTimeoutSeconds,
                                        bool encrypt, bool excludeKeyHash) {
  if (!excludeKeyHash) {
    // Added before the hash is made, so the hash covers it; the hash itself comes last and is not
    // covered.
    Add(parameters, "publicKey", platform.publicKey);
    const std::string hash =
        GetHash(parameters, platform.privateKey1 + platform.privateKey2 + platform.privateKey3);
    if (hash.empty()) {
      BvDebug::LogError("HttpRequest", "Empty hash");
      // The handle that isn't set tells Send that it has to answer the callback itself.
      return {};
    }
    Add(parameters, "hash", hash);
  }
  // With `encrypt` the address is decrypted first, so a plain one such as "/time" needs false. The
  // slash is looked for afterwards, in the readable text; an address without it is taken as
  // complete.
  std::string address = encrypt ? AES::Decrypt(api) : std::string(api);
  if (address.starts_with('/')) address = Backend() + address;
  if (GlobalContext::Environment().showHttpRequestDebugLog) {
    engine::Log::Info("http request: " + GetFullUrl(address, parameters));
  }
  // -1 becomes 30, while 0 stays 0.
  const int timeout = requestTimeoutSeconds < 0 ? REQUEST_TIME_OUT : requestTimeoutSeconds;
  return SceneObjectApi::BvStartFrameTask(GlobalContext::Instance(),
                                          Post({.method = "POST",
                                                .address = std::move(address),
                                                .form = std::move(parameters),
                                                .timeoutSeconds = static_cast<double>(timeout)},
                                               std::move(callback)));
}

void HttpRequest::CancelRequest(engine::TaskHandle& request) {
  SceneObjectApi::BvStopFrameTask(GlobalContext::Instance(), request);
}

void HttpRequest::Send(std::string_view api, Fields parameters, HttpResponseCallback callback,
                       int requestTimeoutSeconds, bool excludeKeyHash) {
  const PlatformData& platform = GlobalContext::Environment().CurrentPlatform();
  // The callback is copied, not moved, as it is still needed below if nothing was sent. The handle
  // is dropped, so a caller who wants to cancel has to use Request.
  const bool isSent =
      Request(api, std::move(parameters), platform, callback, requestTimeoutSeconds, true, excludeKeyHash)
          .WasSet();
  if (!isSent && callback) callback(false, "", "0:nothing was sent");
}

bool HttpRequest::IsTimeout(std::string_view error) {
  // "0:Request timeout" is compared from behind its first colon. Without a colon, npos + 1 wraps
  // round to 0 and the whole text is compared.
  return error.substr(error.find(':') + 1) == "Request timeout";
}

std::string HttpRequest::GetHash(const Fields& parameters, std::string_view privateKey) {
  return platform::SignForm(parameters, privateKey);
}

std::string HttpRequest::GetFullUrl(std::string_view api, const Fields& parameters) {
  std::string text(api);
  text += '?';
  for (const auto& [name, value] : parameters) {
    // Names and values are written as they are, without escapes, and the last pair ends in "&"
    // too. That does for a log, but not for an address to call.
    text += name + "=";
    text += Secrets::IsSecret(name) ? Secrets::kMask : value;
    text += "&";
  }
  return text;
}

void HttpRequest::SetBackend(std::string address) {
  *backend = std::move(address);
}

const std::string& HttpRequest::Backend() {
  return *backend;
}

}  // namespace framework
