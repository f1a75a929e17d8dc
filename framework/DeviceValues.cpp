#include "framework/DeviceValues.h"

#include <algorithm>

namespace framework {
namespace {

// By how the keys begin.
constexpr std::string_view kDeviceValues[] = {
    // what its player was asked about data and messages, and what he has answered
    "CmpIsConsent",
    "CmpConsentDate",
    "CmpChoice",
    "CmpPopupShown",
    "AskNotificationPermission",
    // how well the game runs on it
    "StabilityMode",
    "stability_mode_",
    "shown_stability_mode_popup",
    // whether it may be heard
    "EnableMusic",
    "EnableSound",
    "EnableVibrate",
};

bool IsOfDevice(const std::string& key) {
  return std::ranges::any_of(kDeviceValues, [&](std::string_view start) { return key.starts_with(start); });
}

}  // namespace

SaveData DeviceValues::PutInto(SaveData copy, SaveData own) {
  for (const std::string& key : copy.Keys()) {
    if (IsOfDevice(key)) copy.DeleteKey(key);
  }
  for (const std::string& key : own.Keys()) {
    if (IsOfDevice(key)) copy.Merge(*own.Extract(key));
  }
  return copy;
}

}  // namespace framework
