/*
 * Keeps the player's choice about tracking in the preferences as 1 or 0 and announces an opt-out.
 */
#include "framework/PrivacyHelper.h"

#include "engine/base/Preferences.h"
#include "framework/EventCenter.h"
#include "framework/SaveKeys.h"

namespace framework {

using engine::Preferences;

bool PrivacyHelper::IsOptOut() const {
  return Preferences::GetInt(SaveKeys::IS_OPT_OUT) != 0;
}

void PrivacyHelper::SetOptOut(bool isOptOut) {
  Preferences::SetInt(SaveKeys::IS_OPT_OUT, isOptOut ? 1 : 0);
  // Flushed before the event, so listeners run when the choice is already stored.
  Preferences::Flush();
  if (isOptOut) EventCenter::PostEvent<OnOptOutEvent>();
}

}  // namespace framework
