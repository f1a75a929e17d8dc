/*
 * Keeps one flag for the whole run; once SetCheckedLogin has set it, nothing here clears it.
 */
#include "game/ui/OfflineRewardpopup.h"

#include "engine/base/PerRun.h"

namespace game {
namespace {

const engine::Registered<OfflineRewardpopup> registered;
engine::PerRun<bool> isLoginChecked;

}  // namespace

bool OfflineRewardpopup::hasCheckLoginOfflineReward() {
  return *isLoginChecked;
}

void OfflineRewardpopup::SetCheckedLogin() {
  *isLoginChecked = true;
}

}  // namespace game
