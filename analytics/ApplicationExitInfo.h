#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Type.h"

namespace analytics {

// How a run of the program ended, as Android remembers it.
struct ApplicationExitInfo {
  static constexpr int REASON_CRASH = 4;
  static constexpr int REASON_CRASH_NATIVE = 5;
  static constexpr int REASON_ANR = 6;
  static constexpr int IMPORTANCE_FOREGROUND = 100;

  int32_t reason = 0;
  std::string reasonString;
  int64_t timestamp = 0;  // in milliseconds since 1970
  int32_t pid = 0;
  std::string processName;
  std::string description;
  int32_t importance = 0;
  int64_t pss = 0;
  int64_t rss = 0;
  std::string anrName;  // empty unless it stopped answering
  std::string anrStackTrace;
  static auto Fields() {
    return engine::Fields<
        &ApplicationExitInfo::reason, &ApplicationExitInfo::reasonString, &ApplicationExitInfo::timestamp,
        &ApplicationExitInfo::pid, &ApplicationExitInfo::processName, &ApplicationExitInfo::description,
        &ApplicationExitInfo::importance, &ApplicationExitInfo::pss, &ApplicationExitInfo::rss,
        &ApplicationExitInfo::anrName, &ApplicationExitInfo::anrStackTrace>();
  }

  bool IsCrash() const { return reason == REASON_CRASH || reason == REASON_CRASH_NATIVE; }
  bool IsANR() const { return reason == REASON_ANR; }
  // Whether the player was there to see it.
  bool IsUserPerceivedCrash() const { return IsCrash() && importance == IMPORTANCE_FOREGROUND; }
  bool IsUserPerceivedANR() const {
    return IsANR() && description.find("Input dispatching timed out") != std::string::npos;
  }
  // None for an end like any other.
  std::optional<std::string> GetInstabilityType() const;
};

struct ExitInfoResponse {
  bool success = false;
  std::string error;
  std::optional<std::vector<ApplicationExitInfo>> exitInfoList;  // the newest first
  static auto Fields() {
    return engine::Fields<&ExitInfoResponse::success, &ExitInfoResponse::error,
                          &ExitInfoResponse::exitInfoList>();
  }
};

}  // namespace analytics
