/*
 * Creates, logs in and deletes the device's account, and remembers who is logged in. Each call
 * sends the same credentials, and ResultParser turns the reply into a result before a callback
 * sees it. Only a login sets the token that IsLogin() looks at, so creating an account doesn't log
 * anyone in. The answers hold an engine::Ref, because they may come after this object is gone;
 * then no callback is called.
 */
#include "framework/BvAuthentication.h"

#include "framework/BvDebug.h"
#include "framework/GlobalContext.h"
#include "framework/ParseApi.h"
#include "framework/Secrets.h"

namespace framework {
namespace {

constexpr std::string_view kAuthenticationTag = "BvAppAuthentication";
constexpr std::string_view kNoAccount = "noAccount";  // the backend's word for it

// The backend knows accounts by the device, and takes the app's own name for their password.
HttpRequest::Fields Credentials(const std::string& udid) {
  const std::string& appName = GlobalContext::Environment().CurrentPlatform().appName;
  return {{"appName", appName}, {"udid", udid}, {"password", appName}};
}

// An "ok" that doesn't say who is logged in is none.
void ReadLogin(BvAuthentication::LoginWithUdidResult& login) {
  try {
    const engine::Value reply = ResultParser::ParseDictionary(login.requestResult);
    // A required field that is missing or can't be converted throws, and the catch below turns the
    // login into a failure. Fields read before that stay filled in, so go by isSuccess and not by
    // a non-empty token.
    login.bvUserId = ResultParser::Require(reply, "bvUserId").Format();
    login.authToken = ResultParser::Require(reply, "token").Format();
    login.expire = ParseApi::ParseObject<int64_t>(ResultParser::Require(reply, "expire"));
    login.name = ResultParser::Require(reply, "name").Format();
    // The one field that may be missing; the optional then stays empty.
    const engine::Value& data = reply["userGlobalData"];
    if (!data.IsNone()) login.userGlobalData = data.Format();
  } catch (const engine::ConversionError& failure) {
    login.isSuccess = false;
    login.errorMessage = failure.what();
  }
}

}  // namespace

std::string BvAuthentication::CreateWithUdidResult::Format(std::string_view) const {
  return engine::Format("isSuccess={0},bvUserId={1},errorMessage={2}", isSuccess, bvUserId, errorMessage);
}

std::string BvAuthentication::LoginWithUdidResult::Format(std::string_view) const {
  // The mask stands in for the token and the user data, even when there is no user data, so this
  // text can go to the log.
  return engine::Format("isSuccess={0},bvUserId={1},authToken={2},expire={3},name={4},userGlobalData={5}",
                        isSuccess, bvUserId, Secrets::kMask, expire, name, Secrets::kMask);
}

void BvAuthentication::CreateWithUdid(const std::string& udid, const std::string& name,
                                      const std::string& userGlobalData,
                                      std::function<void(const CreateWithUdidResult&)> callback) {
  HttpRequest::Fields fields = Credentials(udid);
  fields["name"] = name;
  fields["userGlobalData"] = userGlobalData;
  HttpRequest::Send(CorvexConsts::API_CREATE_WITH_UDID, std::move(fields),
                    [self = engine::Ref(this), callback = std::move(callback)](
                        bool isSuccess, const std::string& text, const std::string& error) {
                      if (!self) return;
                      auto result = ResultParser::ParseResult<CreateWithUdidResult>(isSuccess, text, error);
                      if (result.isSuccess) {
                        // The text is parsed once more for the id. It is read without Require, so
                        // a missing id doesn't turn the success into a failure, and an empty one
                        // doesn't replace the id already held.
                        const engine::Value reply = ResultParser::ParseDictionary(text);
                        result.bvUserId = reply["bvUserId"].Format();
                        if (!result.bvUserId.empty()) self->bvUserId = result.bvUserId;
                      }
                      if (callback) callback(result);
                    });
}

void BvAuthentication::LoginWithUdid(const std::string& udid,
                                     std::function<void(const LoginWithUdidResult&)> callback,
                                     std::function<void()> onCheckFailCallback,
                                     std::function<void()> onCheckTimeoutCallback, int timeoutSeconds) {
  HttpRequest::Send(
      CorvexConsts::API_LOGIN_WITH_UDID, Credentials(udid),
      [self = engine::Ref(this), callback = std::move(callback), onFail = std::move(onCheckFailCallback),
       onTimeout = std::move(onCheckTimeoutCallback)](bool isSuccess, const std::string& text,
                                                      const std::string& error) {
        if (!self) return;
        auto login = ResultParser::ParseResult<LoginWithUdidResult>(isSuccess, text, error);
        // ReadLogin may take the success back, which is why it is tested again right after.
        if (login.isSuccess) ReadLogin(login);
        if (login.isSuccess) {
          // Stored only once the whole reply has been read, so a half-readable one can't disturb
          // an earlier login. It comes before the callback, which can then already rely on
          // IsLogin().
          self->bvUserId = login.bvUserId;
          self->authToken = login.authToken;
          self->userName = login.name;
          if (callback) callback(login);
          return;
        }
        // Here isSuccess is the request's own: if it went through, the reason lies in the reply,
        // otherwise in the error. The text is masked because even a broken reply may contain a
        // token.
        const std::string log = engine::Format("Login with UDID failed: result = {0}, error = {1}",
                                               Secrets::Mask(text), isSuccess ? login.errorMessage : error);
        // A new device has no account yet, which is nothing to be alarmed at.
        login.errorCode == kNoAccount ? BvDebug::Log(kAuthenticationTag, log)
                                      : BvDebug::LogError(kAuthenticationTag, log);
        // The error text alone decides between late and failed, so only one of the two is called.
        if (const auto& answer = HttpRequest::IsTimeout(error) ? onTimeout : onFail) answer();
      },
      timeoutSeconds);
}

void BvAuthentication::DeleteWithUdid(const std::string& udid,
                                      std::function<void(const HttpRequestResult&)> callback) {
  HttpRequest::Send(CorvexConsts::API_DELETE_WITH_UDID, Credentials(udid),
                    [self = engine::Ref(this), callback = std::move(callback)](
                        bool isSuccess, const std::string& text, const std::string& error) {
                      if (!self) return;
                      if (callback) {
                        callback(ResultParser::ParseResult<HttpRequestResult>(isSuccess, text, error));
                      }
                      // Cleared after the callback, which can still read the id and the token, and
                      // whether or not the backend deleted the account.
                      self->bvUserId.clear();
                      self->authToken.clear();
                      self->userName.clear();
                    });
}

}  // namespace framework
