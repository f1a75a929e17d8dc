#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/net/Http.h"
#include "engine/scene/FrameTask.h"
#include "framework/CorvexConsts.h"
#include "framework/EnvironmentVariables.h"

namespace framework {

// Calls to the maker's backend: signed forms, posted from a frame task on the root object.
//
//   HttpRequest::Request(CorvexConsts::API_REDEEM_CREDITS, {{"appName", platform.appName}, {"uid", uid}},
//   platform,
//                        [](bool isSuccess, const std::string& result, const std::string& error) { ... });
class HttpRequest {
 public:
  static constexpr int REQUEST_TIME_OUT = 30;

  // Sent in this order.
  using Fields = engine::Http::Fields;
  // `result` is the body of the reply, also that of an error; `error` is the status, ":" and a text, and
  // empty on success.
  using HttpResponseCallback =
      std::function<void(bool isSuccess, const std::string& result, const std::string& error)>;

  // Gives none when nothing was sent; then nobody is called back. Else the callback comes once, in a later
  // frame. A negative time-out stands for the usual one, 0 for none.
  static engine::TaskHandle Request(std::string_view api, Fields parameters, const PlatformData& platform,
                                    HttpResponseCallback callback,
                                    int requestTimeoutSeconds = REQUEST_TIME_OUT, bool encrypt = true,
                                    bool excludeKeyHash = false);
  // No callback follows.
  static void CancelRequest(engine::TaskHandle& request);
  // For the platform that the game runs on, and always answered: when nothing can be sent, inside the call.
  static void Send(std::string_view api, Fields parameters, HttpResponseCallback callback,
                   int requestTimeoutSeconds = REQUEST_TIME_OUT, bool excludeKeyHash = false);
  // Whether that error says that time ran out.
  static bool IsTimeout(std::string_view error);

  // What the backend knows a request by.
  static std::string GetHash(const Fields& parameters, std::string_view privateKey);
  // For the log: secrets and whole saves are left out.
  static std::string GetFullUrl(std::string_view api, const Fields& parameters);

  // Sends requests for this run to another place than the build was made for, such as a backend within the
  // program: "http://127.0.0.1:8080".
  static void SetBackend(std::string address);
  static const std::string& Backend();
};

}  // namespace framework
