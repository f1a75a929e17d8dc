/*
 * Maps what the mediation reports to the names used for analytics: the adapter class to a network
 * by a table of substrings, and the response's extras to a mediation group. Both functions are
 * stateless and give a fixed word when there is nothing to go by.
 */
#include "game/ads/AdMobNetworkNameConverter.h"

#include <algorithm>

#include "engine/base/Text.h"
#include "platform/ads/AdResponse.h"

namespace game {

std::string AdMobNetworkNameConverter::GetAdNetwrokName(const std::string& adapterName) {
  // The first that fits.
  static constexpr std::pair<const char*, const char*> kNames[] = {
      {"admob", "admob"},
      {"facebook", "facebook"},
      {"meta", "facebook"},
      {"applovin", "applovin"},
      {"ironsource", "ironsourceads"},
      {"levelplay", "ironsourceads"},
      {"mintegral", "mintegral"},
      {"pangle", "pangle"},
      {"films", "films"},
      {"vungle", "vungle"},
      {"chartboost", "chartboost"},
      {"fyber", "fyber"},
      {"exchange", "fyber"},
  };
  if (adapterName.empty()) return "unknown";
  const std::string lower = engine::ToLower(adapterName);
  for (const auto& [part, name] : kNames) {
    // Order counts: a class name with both admob and facebook in it gives admob, while MetaAdapter
    // gives facebook.
    if (lower.find(part) != std::string::npos) return name;
  }
  return adapterName;
}

std::string AdMobNetworkNameConverter::GetMediationGroup(const platform::AdResponse* response) {
  // A null response and a missing key both end as unset.
  const std::string* group = response ? response->extras.Find(MEDIATION_GROUP_KEY) : nullptr;
  return group ? *group : "unset";
}

}  // namespace game
