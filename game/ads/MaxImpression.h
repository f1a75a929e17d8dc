#pragma once

#include <string>

#include "platform/ads/AdResponse.h"

namespace game {

// Tells Firebase what an advertisement of the other mediation has earned, if the build settings want it to
// know. Of the usual one it learns by itself.
void LogMaxImpression(const platform::AdResponse& response, const platform::AdValue& value,
                      const std::string& adUnitId, const std::string& adFormat);

}  // namespace game
