/*
 * Takes the country code from the preferences or else asks the backend, and tells whoever waits
 * for it. GetCountryCode puts the callback into a list and sends a request; OnCountryCodeReceived
 * stores a code that isn't empty and calls the list. A call that isn't served from the preferences
 * sends its own request, and the first answer goes to all who wait by then.
 */
#include "framework/GeoHelper.h"

#include "engine/base/Clock.h"
#include "engine/base/Preferences.h"
#include "framework/BvDebug.h"
#include "framework/GlobalContext.h"
#include "framework/HttpRequest.h"
#include "framework/ResultParser.h"
#include "framework/SaveKeys.h"

namespace framework {
namespace {

using engine::Preferences;

constexpr std::string_view kGeoTag = "GEO";

}  // namespace

void GeoHelper::GetCountryCode(Callback callback, bool refetch) {
  if (!refetch && Preferences::Has(SaveKeys::GEO_CACHED_COUNTRY_CODE)) {
    countryCode_ = Preferences::GetText(SaveKeys::GEO_CACHED_COUNTRY_CODE);
    if (callback) callback(countryCode_);
    return;
  }
  // This comes before the request, as Send calls back inside the call when nothing can be sent.
  if (callback) {
    onGetCountryCodeCallback_ +=
        engine::Callback<const std::optional<std::string>&>(this, std::move(callback));
  }
  const engine::DateTime now = engine::Clock::LocalNow();
  // The part within the second, from 0 to 999: 5042 ms give 42.
  const int64_t millisecond = now.Ticks() / engine::TimeSpan::kPerMillisecond % 1000;
  HttpRequest::Send(
      CorvexConsts::API_GET_COUNTRY_WITH_IP,
      {{"appName", GlobalContext::Environment().CurrentPlatform().appName},
       {"ipAddress", std::to_string(now.Ticks())},  // which it takes from the connection
       {"timestamp", std::to_string(millisecond)}},
      [self = engine::Ref(this)](bool isSuccess, const std::string& result, const std::string& error) {
        // The answer comes in a later frame, when the helper may be gone.
        if (self) self->OnCountryCodeReceived(isSuccess, result, error);
      });
}

void GeoHelper::OnCountryCodeReceived(bool isSuccess, const std::string& result, const std::string& error) {
  std::optional<std::string> answer;
  if (isSuccess) {
    const engine::Value reply = ResultParser::ParseDictionary(result);
    answer = reply["countryCode"].Format();
    if (answer->empty()) {
      BvDebug::LogErrorFormat(kGeoTag, "Get country code failed, result = {0}, error = {1}", result,
                              "it names no country");
    } else {
      SetCountryCode(*answer);
      Preferences::SetText(SaveKeys::GEO_CACHED_COUNTRY_CODE, *answer);
    }
  } else {
    BvDebug::LogErrorFormat(kGeoTag, "Get country code failed: {0}", error);
  }
  // The list is emptied before the calls, so a callback that asks again waits in a new list for
  // the next answer.
  std::exchange(onGetCountryCodeCallback_, {})(answer);
}

}  // namespace framework
