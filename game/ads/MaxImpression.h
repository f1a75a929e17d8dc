#pragma once

#include <string>

#include "platform/ads/AdResponse.h"

namespace game {

// Tells the analytics service what an advertisement of the mediation for other countries has earned. The
// usual one does it by itself.
void SendMaxImpression(const platform::AdResponse& response, const platform::AdValue& value,
                       const std::string& adUnitId, const std::string& adFormat);

}  // namespace game
