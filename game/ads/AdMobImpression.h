#pragma once

#include <string>

#include "platform/ads/AdResponse.h"

namespace game {

// Tells the attribution service what an advertisement of the usual mediation has earned: that one doesn't do
// it by itself.
void SendAdmobImpression(const platform::AdResponse& response, const platform::AdValue& value,
                         const std::string& adUnitId, const std::string& adFormat);

}  // namespace game
