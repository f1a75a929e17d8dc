#include "game/hud/OfflineRewardpopup.h"

#include "engine/base/PerRun.h"
#include "engine/base/Text.h"
#include "game/progression/IncomeUtility.h"
#include "game/save/PlayerPrefsProperties.h"

namespace game {
namespace {

const engine::Registered<OfflineRewardpopup> registeredOfflineRewardpopup;
engine::PerRun<bool> isLoginChecked;

}  // namespace

bool OfflineRewardpopup::hasCheckLoginOfflineReward() {
  return *isLoginChecked;
}

void OfflineRewardpopup::OnCreated() {
  BaseFunctionPopup::OnCreated();
  rewardAmountText->Text =
      engine::Format("{0:N0}", IncomeUtility::GetCurrIncome(PlayerPrefsProperties::CurrentMap()));
}

void OfflineRewardpopup::SetCheckedLogin() {
  *isLoginChecked = true;
}

}  // namespace game
