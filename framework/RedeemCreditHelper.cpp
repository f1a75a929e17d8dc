/*
 * Asks the backend for the credits of one device and passes the open ones to the caller.
 * GetRedeemCredit sends the request; its answer goes through HandOutAll, which splits the reply,
 * to HandOut, which checks and reads a single credit. A credit that can't be read doesn't stop the
 * ones behind it, and the finish callback closes the round after a failure too.
 */
#include "framework/RedeemCreditHelper.h"

#include "engine/base/Text.h"
#include "framework/AlertViewHelper.h"
#include "framework/ApplicationInfo.h"
#include "framework/BvDebug.h"
#include "framework/GlobalContext.h"
#include "framework/HttpRequest.h"
#include "framework/ParseApi.h"
#include "framework/PrivacyHelper.h"
#include "framework/ResultParser.h"

namespace framework {
namespace {

constexpr std::string_view kRedeemCreditTag = "RedeemCredit";

template <class T>
T Read(const engine::Value& credit, const char* member) {
  return ParseApi::ParseObject<T>(ResultParser::Require(credit, member));
}

bool IsOptOut(const std::string& type) {
  return engine::ToLower(type) == "optout";
}

void OptOut() {
  PrivacyHelper::Instance().SetOptOut(true);
  AlertViewHelper::Instance().ShowAlertView("Thank you!", "You are now opted out!", "OK");
}

}  // namespace

void RedeemCreditHelper::GetRedeemCredit(RedeemCallback callback, std::function<void()> finishCallback,
                                         const std::optional<std::string>& customUdid) {
  // An empty std::function would throw when called, so from here on the callback needs no check.
  if (!callback) callback = [](auto&&...) {};
  // The lambda keeps this id, since HandOut compares each credit with the id that was asked for.
  const std::string udid = customUdid.value_or(ApplicationInfo::Udid());
  HttpRequest::Send(CorvexConsts::API_REDEEM_CREDITS,
                    {{"appName", GlobalContext::Environment().CurrentPlatform().appName}, {"uid", udid}},
                    [callback = std::move(callback), finish = std::move(finishCallback), udid](
                        bool isSuccess, const std::string& result, const std::string& error) {
                      if (isSuccess) {
                        HandOutAll(udid, result, callback);
                      } else {
                        BvDebug::LogErrorFormat(kRedeemCreditTag,
                                                "Redeem credit failed: result = {0}, error = {1}", result,
                                                error);
                        callback("", 0, "");
                      }
                      // A reply that can't be parsed gives an empty list, so only this call tells
                      // the caller that the round is over.
                      if (finish) finish();
                    });
}

void RedeemCreditHelper::HandOutAll(const std::string& udid, const std::string& result,
                                    const RedeemCallback& callback) {
  for (const engine::Value& credit : ResultParser::ParseDictionaryList(result)) {
    try {
      HandOut(credit, udid, callback);
    } catch (const engine::ConversionError& failure) {
      // Go on: the backend won't send the others again.
      BvDebug::LogErrorFormat(kRedeemCreditTag, "Parse redeem credit failed: result = {0}, error = {1}",
                              result, failure.what());
      callback("", 0, "");
    }
  }
}

void RedeemCreditHelper::HandOut(const engine::Value& credit, const std::string& udid,
                                 const RedeemCallback& callback) {
  const bool isForApp =
      Read<std::string>(credit, "appName") == GlobalContext::Environment().CurrentPlatform().appName;
  const bool isForPlayer = Read<std::string>(credit, "uid") == udid;
  const bool isOpen = Read<std::string>(credit, "claimed") == "0";
  if (!isForApp || !isForPlayer || !isOpen) return;
  // Everything is read before anything takes effect, so a credit with a missing amount neither
  // opts the player out nor reaches the callback as a credit.
  const auto type = Read<std::string>(credit, "type");
  const auto amount = Read<int>(credit, "amount");
  const auto metaData = Read<std::string>(credit, "metaData");
  // The callback still gets an opt-out credit, like the others.
  if (IsOptOut(type)) OptOut();
  callback(type, amount, metaData);
}

}  // namespace framework
