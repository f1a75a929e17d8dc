/*
 * Sells the next pass level, for gems or for free, and serves as a step of the introduction.
 * OnStart shows the button that fits the price and locks closing while the introduction runs;
 * confirming lifts that lock, buys the level and closes the popup.
 */
#include "game/pass/BuyBattlePassLevelPopup.h"

#include "framework/EventCenter.h"
#include "game/pass/BattlePassManager.h"
#include "game/pass/PassIntroduction.h"
#include "game/popups/PopupEvents.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

const engine::Registered<BuyBattlePassLevelPopup> registeredBuyBattlePassLevelPopup;

}  // namespace

void BuyBattlePassLevelPopup::OnStart() {
  gemButton->SetPrice(BattlePassManager::LevelPrice());
  gemButton->Owner().SetActive(gemButton->Price() > 0);
  okButton->Owner().SetActive(gemButton->Price() == 0);
  isCloseBtnLocked = PassIntroduction::IsRunning();
  if (isCloseBtnLocked) StartTask(PassIntroduction::PointAtPurchase(okButton));
}

void BuyBattlePassLevelPopup::OnclickConfirm() {
  // Only the first press counts, so a quick second one can't buy another level.
  if (std::exchange(isConfirmed_, true)) return;
  framework::EventCenter::PostEvent<OnUIInteractEvent>();
  framework::EventCenter::PostEvent<OnMenuSpendGemsEvent>();
  // Unlocked here, or the OnClickCloseButton call at the end would do nothing.
  const bool isTaught = std::exchange(isCloseBtnLocked, false);
  // Another level costs gems: whoever has none must be free to leave.
  if (isTaught) PassIntroduction::End();
  // Only a purchase made during the introduction goes on to point at the reward.
  BattlePassManager::Instance().BuyOneRewardTrack(
      gemButton->Price(),
      isTaught ? engine::Callback<>::To<&PassIntroduction::PointAtReward>() : engine::Callback<>());
  OnClickCloseButton();
}

void BuyBattlePassLevelPopup::OnClickCloseButton() {
  if (!isCloseBtnLocked) BaseFunctionPopup::OnClickCloseButton();
}

}  // namespace game
