/*
 * Sends the requests that read and write an account's shared data and turns the replies into
 * results. Both public calls go through Send, which adds the fields they have in common, and both
 * parse the reply before the caller's callback sees it. Reading takes one step more: the text is
 * picked out of the first entry of the reply.
 */
#include "framework/BvMultiplayer.h"

#include "engine/base/Text.h"
#include "framework/GlobalContext.h"

namespace framework {
namespace {

// A text comes in one of two members, depending on where the backend keeps it.
std::optional<std::string> FindUserData(const std::string& response) {
  // Only the first entry counts. An empty list, an unknown place and a member that is not text
  // give no value, which differs from an empty text.
  const engine::Value::List items = ResultParser::ParseDictionaryList(response);
  if (items.empty()) return std::nullopt;
  const engine::Value& first = items.front();
  const std::string place = first["api"].Format();
  // With "largedata" in api, for example, the text is taken from userDataS3 and a userData beside
  // it is ignored.
  const engine::Value& data = first[place == "smalldata"   ? "userData"
                                    : place == "largedata" ? "userDataS3"
                                                           : ""];
  const auto* text = data.As<std::string>();
  return text ? std::optional(*text) : std::nullopt;
}

}  // namespace

std::string BvMultiplayer::GetUserShareDataResult::Format(std::string_view) const {
  return engine::Format("isSuccess={0},data={1},errorMessage={2}", isSuccess, data, errorMessage);
}

void BvMultiplayer::GetUserShareData(const std::string& bvUserId, const std::string& authToken,
                                     const std::string& getDataForbvUserId, bool isFriends,
                                     std::function<void(const GetUserShareDataResult&)> callback) {
  Send(CorvexConsts::API_GET_USER_SHARE_DATA, bvUserId, authToken,
       {{"getDataForbvUserId", getDataForbvUserId}, {"isFriends", isFriends ? "1" : "0"}},
       [callback = std::move(callback)](bool isSuccess, const std::string& text, const std::string& error) {
         auto result = ResultParser::ParseResult<GetUserShareDataResult>(isSuccess, text, error);
         // The text is looked up only in a reply that was accepted. The result can still be a
         // success without data, so callers must check both.
         if (result.isSuccess) result.data = FindUserData(text);
         // The callback may be empty, and calling an empty std::function would throw.
         if (callback) callback(result);
       });
}

void BvMultiplayer::UpdateUserShareDataLarge(const std::string& bvUserId, const std::string& authToken,
                                             const std::string& userDataS3,
                                             std::function<void(const HttpRequestResult&)> callback) {
  Send(CorvexConsts::API_UPDATE_USER_SHARE_DATA_LARGE, bvUserId, authToken, {{"userDataS3", userDataS3}},
       [callback = std::move(callback)](bool isSuccess, const std::string& text, const std::string& error) {
         if (callback) callback(ResultParser::ParseResult<HttpRequestResult>(isSuccess, text, error));
       });
}

void BvMultiplayer::Send(const char* api, const std::string& bvUserId, const std::string& authToken,
                         HttpRequest::Fields parameters, HttpRequest::HttpResponseCallback callback) {
  HttpRequest::Fields fields{{"appName", GlobalContext::Environment().CurrentPlatform().appName},
                             {"bvUserId", bvUserId},
                             {"authToken", authToken},
                             {"type", "p:saveData"}};
  // Written after the common fields, so a parameter with the same name as one of them replaces it.
  for (const auto& [name, value] : parameters) fields[name] = value;
  HttpRequest::Send(api, std::move(fields), std::move(callback));
}

}  // namespace framework
