#include "framework/HttpRequest.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/Cipher.h"
#include "engine/base/Log.h"
#include "engine/base/PerRun.h"
#include "framework/AES.h"
#include "framework/BvDebug.h"
#include "framework/Deployment.h"
#include "framework/GlobalContext.h"
#include "framework/HttpExchange.h"
#include "framework/SceneObjectApi.h"

namespace framework {
namespace {

engine::PerRun<std::string> backend([] { return std::string(Deployment::Backend); });

constexpr std::array<std::string_view, 5> kUnloggedFields{"authToken", "password", "token", "userDataS3",
                                                          "userGlobalData"};

// The order of a dictionary: "appName" stands before "Name", and "name" before "Name".
bool IsBefore(std::string_view first, std::string_view second) {
  const auto fold = [](char letter) { return letter >= 'A' && letter <= 'Z' ? letter | 0x20 : letter; };
  const auto order =
      std::lexicographical_compare_three_way(first.begin(), first.end(), second.begin(), second.end(),
                                             [&](char a, char b) { return fold(a) <=> fold(b); });
  return order != 0 ? order < 0 : first > second;
}

void Add(HttpRequest::Fields& fields, std::string_view name, std::string value) {
  if (fields.Contains(name)) throw std::invalid_argument("the field \"" + std::string(name) + "\" is taken");
  fields[name] = std::move(value);
}

engine::FrameTask Post(engine::Http::Request request, HttpRequest::HttpResponseCallback callback) {
  const HttpExchange exchange(std::move(request));
  co_await exchange.UntilDone();
  const engine::Http::Reply& reply = exchange.Reply();
  const std::string error = reply.IsSuccess() ? "" : std::to_string(reply.status) + ":" + reply.error;
  if (callback) callback(reply.IsSuccess(), reply.body, error);
}

}  // namespace

engine::TaskHandle HttpRequest::Request(std::string_view api, Fields parameters, const PlatformData& platform,
                                        HttpResponseCallback callback, int requestTimeoutSeconds,
                                        bool encrypt, bool excludeKeyHash) {
  if (!excludeKeyHash) {
    Add(parameters, "publicKey", platform.publicKey);
    const std::string hash =
        GetHash(parameters, platform.privateKey1 + platform.privateKey2 + platform.privateKey3);
    if (hash.empty()) {
      BvDebug::LogError("HttpRequest", "Empty hash");
      return {};
    }
    Add(parameters, "hash", hash);
  }
  std::string address = encrypt ? AES::Decrypt(api) : std::string(api);
  if (address.starts_with('/')) address = Backend() + address;
  if (GlobalContext::Environment().showHttpRequestDebugLog) {
    engine::Log::Info("http request: " + GetFullUrl(address, parameters));
  }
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

std::string HttpRequest::GetHash(const Fields& parameters, std::string_view privateKey) {
  std::vector<std::pair<std::string_view, std::string_view>> sorted(parameters.begin(), parameters.end());
  std::ranges::sort(sorted, &IsBefore, [](const auto& field) { return field.first; });
  std::string text;
  for (const auto& [name, value] : sorted) text += value;
  text += privateKey;
  return engine::Md5(text);
}

std::string HttpRequest::GetFullUrl(std::string_view api, const Fields& parameters) {
  std::string text(api);
  text += '?';
  for (const auto& [name, value] : parameters) {
    const bool isLogged = std::ranges::find(kUnloggedFields, name) == kUnloggedFields.end();
    text += name + "=" + (isLogged ? value : "***") + "&";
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
