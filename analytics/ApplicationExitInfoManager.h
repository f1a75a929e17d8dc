#pragma once

#include "analytics/ApplicationExitInfo.h"

namespace analytics {

// Finds out at each start how the last runs ended, tells the backend, and counts crashes and hangs of this
// version of the game.
class ApplicationExitInfoManager {
 public:
  // A step of the boot.
  static void InitializeOnLoad();

  static int TotalCrashCount();
  static int TotalUserPerceivedCrashCount();
  static int TotalANRCount();
  static int TotalUserPerceivedANRCount();
  // Whether this start has found a crash or a hang.
  static bool WasInstability();

  static ExitInfoResponse GetApplicationExitInfo(int maxResults);
  // Those that were not known before, the oldest first.
  static std::vector<ApplicationExitInfo> ProcessNewExitInfo(const std::vector<ApplicationExitInfo>& exits);

 private:
  static void OnExitInfo(const ExitInfoResponse& response);
};

}  // namespace analytics
