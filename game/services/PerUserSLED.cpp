#include "game/services/PerUserSLED.h"

#include "analytics/ApplicationExitInfoManager.h"
#include "engine/base/PerRun.h"
#include "framework/AlertViewHelper.h"
#include "framework/ApplicationInfo.h"
#include "game/save/SavedValue.h"
#include "game/services/Localytics.h"
#include "game/services/ZephraHelper.h"
#include "game/stage/Offers.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/WeakDevice.h"
#include "game/texts/LocalizationHelperBase.h"

namespace game {
namespace {

using Flag = const SavedValue<bool>;
using Count = const SavedValue<int>;

Flag bEnabled{"StabilityMode"};  // in force from the next start on
Flag bPendingActivation{"stability_mode_pending_activation"};
Flag bOptedOutOnce{"stability_mode_opted_out_once"};
Flag bPendingOptOut{"stability_mode_pending_opt_out"};
Flag isPopupShown{"shown_stability_mode_popup"};
// How often the game had frozen when the player opted out, and when this version of the game was new.
Count LastANRCountAfterDisablingStabilityMode{"stability_mode_last_anr_count"};
Count nVersionANRBaseCount{"stability_mode_version_anr_baseline"};
const SavedValue<std::string> strAppVersion{"stability_mode_app_version"};

// What switched the mode on, for the report once it is in force.
struct Cause {
  int anrCount = 0;
  int sinceBaseline = 0;
  int threshold = 0;
};
Count nPendingANRCount{"stability_mode_pending_anr_count"};
Count nPendingANRCountSinceBaseCount{"stability_mode_pending_anr_count_since_baseline"};
Count nPendingThreshold{"stability_mode_pending_threshold"};

struct State {
  bool isInitialized = false;
  bool isActive = false;
  bool isAlertOpen = false;
};
engine::PerRun<State> state;

int CountFreezes() {
  return analytics::ApplicationExitInfoManager::TotalUserPerceivedANRCount();
}

void SetPending(const Cause& cause) {
  nPendingANRCount.Set(cause.anrCount);
  nPendingANRCountSinceBaseCount.Set(cause.sinceBaseline);
  nPendingThreshold.Set(cause.threshold);
}

void LogStabilityModeEvent(const char* name, const Cause& cause) {
  ZephraHelper::Instance().LogEvent(name, {{"anr_count", std::to_string(cause.anrCount)},
                                           {"anr_count_since_baseline", std::to_string(cause.sinceBaseline)},
                                           {"threshold", std::to_string(cause.threshold)},
                                           {"app_version", framework::ApplicationInfo::Version()},
                                           {"opted_out_once", engine::ToText(bOptedOutOnce())}});
}

// A new version may have mended what froze. A mode that was to begin with it still does.
bool ResetHistoryIfVersionChanged() {
  const std::string version = framework::ApplicationInfo::Version();
  if (strAppVersion() == version) return false;
  const bool isKept = bPendingActivation() && bEnabled();
  bEnabled.Set(isKept);
  bPendingActivation.Set(isKept);
  bPendingOptOut.Set(false);
  isPopupShown.Set(false);
  nVersionANRBaseCount.Set(CountFreezes());
  LastANRCountAfterDisablingStabilityMode.Set(CountFreezes());
  strAppVersion.Set(version);
  return true;
}

void TryLogPendingEnterEvent() {
  if (!bPendingActivation()) return;
  Cause cause{nPendingANRCount(), nPendingANRCountSinceBaseCount(), nPendingThreshold()};
  if (cause.anrCount < 1 || cause.threshold < 1) {
    cause = {CountFreezes(), CountFreezes() - nVersionANRBaseCount(),
             GameConfigTable::nPerUserSLEDUserPerceivedANRThreshold()};
  }
  bPendingActivation.Set(false);
  SetPending({});
  LogStabilityModeEvent("stability_mode_enter", cause);
}

// Whoever has wanted it off gets it back earlier, but counted from then.
void TryScheduleStabilityModeForNextLaunch() {
  bPendingOptOut.Set(false);
  const bool isSecondTime = bOptedOutOnce();
  const int threshold = isSecondTime ? GameConfigTable::nAllowUserPerceivedANRCountAfterOptOut()
                                     : GameConfigTable::nPerUserSLEDUserPerceivedANRThreshold();
  const int base = isSecondTime ? LastANRCountAfterDisablingStabilityMode() : nVersionANRBaseCount();
  const int total = CountFreezes();
  if (threshold <= 0 || total - base < threshold) return;
  bEnabled.Set(true);
  bPendingActivation.Set(true);
  isPopupShown.Set(false);
  SetPending({total, total - base, threshold});
}

// ---- when the game tells of it by itself

bool IsNoticeDue() {
  return PerUserSLED::bActive() && !isPopupShown();
}

engine::FrameTask ShowNotice() {
  if (!PerUserSLED::TryShowStabilityPopup()) co_return;
  co_await engine::Until([] { return !state->isAlertOpen; });
}

const Offer noticeAtArrival{OfferMoment::Arrival, 1, &IsNoticeDue, &ShowNotice, Manner::AtOnce};

}  // namespace

void PerUserSLED::Init() {
  if (std::exchange(state->isInitialized, true) || !EnableFeatureTable::bEnableStabilityMode()) return;
  const bool isNewVersion = ResetHistoryIfVersionChanged();
  if (bEnabled()) {
    state->isActive = true;
    WeakDevice::Set(true);
    TryLogPendingEnterEvent();
  } else if (!isNewVersion) {
    TryScheduleStabilityModeForNextLaunch();
  }
  Localytics::RefreshSledCustomDimensions();
}

bool PerUserSLED::bActive() {
  return state->isActive;
}

std::string PerUserSLED::strUserSLEDState() {
  if (bActive()) return "user_sled";
  if (WeakDevice::Is()) return "device_sled";
  return bOptedOutOnce() ? "opt_out" : "";
}

bool PerUserSLED::TryShowStabilityPopup() {
  auto& alerts = framework::AlertViewHelper::Instance();
  if (!IsNoticeDue() || !alerts.CanShowAlerts()) return false;
  state->isAlertOpen = true;
  using Texts = LocalizationHelperBase;
  alerts.ShowAlertView(
      Texts::GetText("StabilityModeNative"),
      Texts::GetText(bOptedOutOnce() ? "StabilityModeAgainMessageNative" : "StabilityModeMessageNative"),
      Texts::GetText("Ok"), [] { state->isAlertOpen = false; });
  isPopupShown.Set(true);
  return true;
}

bool PerUserSLED::bCanUserOptOut() {
  return EnableFeatureTable::bEnableStabilityMode() && bActive() && bEnabled() && !bOptedOutOnce();
}

void PerUserSLED::DisableStabilityMode() {
  if (!bCanUserOptOut()) return;
  LastANRCountAfterDisablingStabilityMode.Set(CountFreezes());
  bOptedOutOnce.Set(true);
  bEnabled.Set(false);
  bPendingActivation.Set(false);
  bPendingOptOut.Set(true);
  SetPending({});
  Localytics::RefreshSledCustomDimensions();
  LogStabilityModeEvent("stability_mode_opt_out",
                        {CountFreezes(), 0, GameConfigTable::nPerUserSLEDUserPerceivedANRThreshold()});
}

}  // namespace game
