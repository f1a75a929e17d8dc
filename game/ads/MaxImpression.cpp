/*
 * Turns one paid impression into an analytics event, with the network's adapter as the source and
 * the earnings as a plain number, provided that the environment has this logging switched on.
 */
#include "game/ads/MaxImpression.h"

#include "framework/GlobalContext.h"
#include "game/services/FirebaseHelper.h"

namespace game {

void SendMaxImpression(const platform::AdResponse& response, const platform::AdValue& value,
                       const std::string& adUnitId, const std::string& adFormat) {
  if (!framework::GlobalContext::Environment().enableFirebaseAdImpressionLogging) return;
  // The platform counts in millionths, so 12500 micros are sent as 0.0125. The division is done in
  // double, as whole numbers would lose the fraction.
  FirebaseHelper::Instance().LogEventWithParameters("ad_impression",
                                                    {{"ad_platform", "AppLovin"},
                                                     {"ad_source", response.adapterClassName},
                                                     {"ad_unit_name", adUnitId},
                                                     {"ad_format", adFormat},
                                                     {"value", static_cast<double>(value.micros) / 1e6},
                                                     {"currency", "USD"}});
}

}  // namespace game
