#include "game/ads/LocationManager.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "framework/BvDebug.h"
#include "framework/DeviceInfoUtility.h"
#include "framework/FlightHelper.h"
#include "framework/GeoHelper.h"
#include "framework/StringApi.h"
#include "game/tables/FlightTable.h"

namespace game {
namespace {

const engine::Registered<LocationManager> registeredLocationManager;

}  // namespace

void TieredCountries::UpdateConfig() {
  constexpr std::pair<const char*, const char*> kLists[] = {
      {"Tier1Countries", "au,ca,cn,hk,jp,mo,nz,no,kr,ch,tw,gb,us"},
      {"Tier2Countries",
       "ag,at,be,bm,vg,ky,dk,fi,fr,de,gl,is,ie,it,xk,kw,lu,my,mt,nl,pr,qa,rw,sa,sg,za,es,se,th,ae"},
      {"Tier3Countries", "XX,XX"},
  };
  tiers_.clear();
  for (const auto& [key, countries] : kLists) {
    const std::string text = framework::FlightHelper::GetValue<std::string>(FlightTable::GAME_CONFIG, key,
                                                                            "value", countries, false);
    tiers_.push_back(framework::StringApi::SplitToList<std::string>(engine::ToLower(text), ','));
  }
}

int TieredCountries::GetTier(const std::string& countryCode) const {
  const std::string wanted = engine::ToLower(countryCode);
  const auto tier = std::ranges::find_if(
      tiers_, [&](const auto& countries) { return std::ranges::count(countries, wanted) > 0; });
  return tier == tiers_.end() ? kTier3 : static_cast<int>(tier - tiers_.begin()) + 1;
}

void LocationManager::Initialize() {
  countries_.UpdateConfig();
  region_ = framework::DeviceInfoUtility::Instance().GetRegion();
  tier_ = countries_.GetTier(region_);
  RequestLocation({});
}

void LocationManager::RequestLocation(engine::Callback<> callback) {
  if (didFetch_) return callback();
  fetchCallback_ += std::move(callback);
  if (std::exchange(isFetching_, true)) return;
  const auto answer = engine::Callback<const std::string&>::To<&LocationManager::OnCountryCode>(this);
  framework::GeoHelper::Instance().GetCountryCode(
      [answer](const std::optional<std::string>& countryCode) { answer(countryCode.value_or("")); });
}

// Without an answer, whoever asks next makes it try again.
void LocationManager::OnCountryCode(const std::string& countryCode) {
  isFetching_ = false;
  if (countryCode.empty()) return;
  framework::BvDebug::Log("LocationManager", "countryCode=" + countryCode);
  region_ = engine::ToLower(countryCode);
  tier_ = countries_.GetTier(region_);
  didFetch_ = true;
  std::exchange(fetchCallback_, {}).Notify();
}

}  // namespace game
