#pragma once

#include <functional>
#include <optional>
#include <string>

#include "framework/HttpRequest.h"
#include "framework/ResultParser.h"
#include "framework/Singleton.h"

namespace framework {

// The device's account at the backend, and who is logged in with it in this run. Every call is answered once.
class BvAuthentication : public Singleton<BvAuthentication> {
 public:
  struct CreateWithUdidResult : HttpRequestResult {
    std::string bvUserId;
    std::string Format(std::string_view = {}) const;
  };
  struct LoginWithUdidResult : HttpRequestResult {
    std::string bvUserId;
    std::string authToken;
    int64_t expire = 0;
    std::string name;
    std::optional<std::string> userGlobalData;
    // Without the token.
    std::string Format(std::string_view = {}) const;
  };

  bool IsLogin() const { return !authToken.empty(); }
  const std::string& UserId() const { return bvUserId; }
  const std::string& AuthToken() const { return authToken; }
  const std::string& UserName() const { return userName; }

  void CreateWithUdid(const std::string& udid, const std::string& name, const std::string& userGlobalData,
                      std::function<void(const CreateWithUdidResult&)> callback);
  // One of the three comes. A failure leaves an earlier login as it was.
  void LoginWithUdid(const std::string& udid, std::function<void(const LoginWithUdidResult&)> callback,
                     std::function<void()> onCheckFailCallback, std::function<void()> onCheckTimeoutCallback,
                     int timeoutSeconds = HttpRequest::REQUEST_TIME_OUT);
  // Logs out in any case.
  void DeleteWithUdid(const std::string& udid, std::function<void(const HttpRequestResult&)> callback);

  std::string bvUserId;
  std::string authToken;
  std::string userName;
};

}  // namespace framework
