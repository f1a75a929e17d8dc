/*
 * Hands ids and parameters on to MobileAds and answers each request with an error.
 */
#include "platform/ads/AdBids.h"

#include "platform/ads/MobileAds.h"

namespace platform {

void AdBids::Initialize(const std::string& appId) {
  MobileAds::TellNetwork("Aps.AppId", appId);
}

void AdBids::Request(const Place& place, const Answer& answer) {
  // Goes through ExecuteInUpdate, with copies of place and answer that outlast the call.
  MobileAds::ExecuteInUpdate([=] { answer("amazon_ad_error", "No bid for " + place.slot); });
}

void AdBids::PassOn(const std::string& unit, const std::string& parameter, const std::string& value) {
  MobileAds::TellNetwork(unit + "." + parameter, value);
}

}  // namespace platform
