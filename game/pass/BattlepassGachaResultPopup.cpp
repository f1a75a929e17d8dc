/*
 * Shows a list of pass rewards one by one on the gacha result screen. ShowPopUp stores the list,
 * and ShowNext presents the entry at shownNum_ and moves on. OfferWaysOn then compares that count
 * with the list to offer either the next reward or the way out. The player already owns what is
 * shown, so moving on grants nothing.
 */
#include "game/pass/BattlepassGachaResultPopup.h"

#include "engine/ui/Button.h"
#include "framework/EventCenter.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/terms/PopUpType.h"

namespace game {
namespace {

const engine::Registered<BattlepassGachaResultPopup> registeredBattlepassGachaResultPopup;

}  // namespace

engine::FieldList<BattlepassGachaResultPopup> BattlepassGachaResultPopup::Fields() {
  return GachaResultScreenPopup::Fields() +
         engine::Fields<&BattlepassGachaResultPopup::openNextButton, &BattlepassGachaResultPopup::wornMark>();
}
// Builds on BasePopup's handlers, so any that the gacha screen adds are not taken over.
engine::HandlerList BattlepassGachaResultPopup::Handlers() {
  return BasePopup::Handlers() + engine::Handlers<&BattlepassGachaResultPopup::OnOpenNextBoxClick,
                                                  &BattlepassGachaResultPopup::OnEquipClick>();
}

// It isn't the screen on which boxes are bought.
void BattlepassGachaResultPopup::OnCreated() {
  BaseFunctionPopup::OnCreated();
}

void BattlepassGachaResultPopup::ShowPopUp(std::vector<BattlepassBoxReward> rewards,
                                           engine::Callback<> onShow, engine::Callback<> onClose) {
  // Stored before the popup is shown, because ShowNext reads from it.
  rewards_ = std::move(rewards);
  ShowPopUp(std::move(onShow), std::move(onClose));
  ShowNext();
}

void BattlepassGachaResultPopup::ShowNext() {
  // Counts the reward before it is shown. Of three rewards, the second leaves shownNum_ at 2 and
  // offers the next one; the third leaves it at 3 and offers the OK button.
  const BattlepassBoxReward& reward = rewards_[shownNum_++];
  Show(reward.boxType, reward.rewardData, reward.isDuplicated, /*isTutorial=*/false);
}

void BattlepassGachaResultPopup::OfferWaysOn(bool canWear) {
  const bool isLast = shownNum_ == rewards_.size();
  equipButton->SetActive(canWear);
  // Putting on the previous reward has disabled the button and set the mark, so both start afresh
  // for each reward.
  SetWorn(false);
  openNextButton->SetActive(!isLast);
  okButton->SetActive(isLast);
}

void BattlepassGachaResultPopup::OnEquipClick() {
  Wear();
  SetWorn(true);
}

void BattlepassGachaResultPopup::SetWorn(bool isWorn) {
  equipButton->Find<engine::Button>()->Interactable = !isWorn;
  wornMark->SetActive(isWorn);
}

void BattlepassGachaResultPopup::OnOpenNextBoxClick() {
  // Presses are ignored until the current reward's animation has ended, which also holds for the
  // close button while rewards remain.
  if (!IsAnimationEnd()) return;
  framework::EventCenter::PostEvent<OnUIInteractEvent>();
  ShowNext();
}

void BattlepassGachaResultPopup::OnClickCloseButton() {
  shownNum_ < rewards_.size() ? OnOpenNextBoxClick() : GachaResultScreenPopup::OnClickCloseButton();
}

// ---- how the game opens it

void UIManager::ShowBattlepassGachaResult(std::vector<BattlepassBoxReward> rewards) {
  Fetch<BattlepassGachaResultPopup>(PopUpType::BattlepassGachaResult, {},
                                    [=](BattlepassGachaResultPopup& popup) { popup.ShowPopUp(rewards); });
}

}  // namespace game
