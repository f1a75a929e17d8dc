/*
 * Turns one paid AdMob impression into a flat JSON record and hands it to TenjinHelper.
 * SendAdmobImpression gathers the fields from the response, the earned value and the caller's unit
 * and format, while the helpers before it supply the country and the list of members to write.
 * Nothing is kept between calls.
 */
#include "game/ads/AdMobImpression.h"

#include <algorithm>

#include "engine/base/ObjectJson.h"
#include "framework/DeviceInfoUtility.h"
#include "framework/GeoHelper.h"
#include "game/ads/AdMobNetworkNameConverter.h"
#include "game/services/TenjinHelper.h"

namespace game {
namespace {

struct AdImpressionData {
  double revenue = 0;
  std::string ad_revenue_currency;
  std::string country;
  std::string network_name;
  std::string ad_unit_id;
  std::string format;
  std::string placement;
  // SendAdmobImpression doesn't set this one, so its records carry N/A here.
  std::string network_placement = "N/A";
  std::string creative_id;
  std::string revenue_precision;
  std::string mediation_group;

  static engine::FieldList<AdImpressionData> Fields() {
    using D = AdImpressionData;
    // A member added above has to be named here too if it's to be written.
    return engine::Fields<&D::revenue, &D::ad_revenue_currency, &D::country, &D::network_name, &D::ad_unit_id,
                          &D::format, &D::placement, &D::network_placement, &D::creative_id,
                          &D::revenue_precision, &D::mediation_group>();
  }
};

// The country that GeoHelper knows wins over the device's region. The result is a copy, so it can
// be put in upper case in place.
std::string FindCountry() {
  const std::string& known = framework::GeoHelper::Instance().CountryCode();
  std::string country = known.empty() ? framework::DeviceInfoUtility::Instance().GetRegion() : known;
  std::ranges::transform(country, country.begin(), [](unsigned char letter) { return std::toupper(letter); });
  return country;
}

}  // namespace

void SendAdmobImpression(const platform::AdResponse& response, const platform::AdValue& value,
                         const std::string& adUnitId, const std::string& adFormat) {
  // Micros are millionths of the currency's unit: 2500 of them become a revenue of 0.0025.
  const AdImpressionData data{
      .revenue = static_cast<double>(value.micros) / 1e6,
      .ad_revenue_currency = value.currencyCode,
      .country = FindCountry(),
      .network_name = AdMobNetworkNameConverter::GetAdNetwrokName(response.adapterClassName),
      .ad_unit_id = adUnitId,
      .format = adFormat,
      .placement = response.adSourceInstanceName.empty() ? "N/A" : response.adSourceInstanceName,
      .creative_id = response.responseId,
      .revenue_precision = value.precision,
      .mediation_group = AdMobNetworkNameConverter::GetMediationGroup(&response)};
  TenjinHelper::SendAdmobImpressionFromJson(engine::ToJson(data));
}

}  // namespace game
