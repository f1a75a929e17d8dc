/*
 * Names an exit as a crash or an ANR, perceived by the user or not, and gives none for others.
 */
#include "analytics/ApplicationExitInfo.h"

namespace analytics {

std::optional<std::string> ApplicationExitInfo::GetInstabilityType() const {
  if (IsCrash()) return IsUserPerceivedCrash() ? "user_perceived_crash" : "non_user_perceived_crash";
  if (IsANR()) return IsUserPerceivedANR() ? "user_perceived_anr" : "non_user_perceived_anr";
  return std::nullopt;
}

}  // namespace analytics
