/*
 * Trades a store's progress for gems and cash. Open fetches the popup and fills it for one store,
 * and the level-up button works once the progress reads 100%. Pressing it resets the store and
 * books the reward in one save, while the wallet bars still show the old amounts. Collecting plays
 * the celebration, or skips it on a weak device, and then the bars catch up from the amounts noted
 * before. The flag isRewardWaiting links these steps and lets each reward be shown once.
 */
#include "game/town/PrestigePopup.h"

#include <algorithm>
#include <cmath>

#include "game/growth/MapUnlockConfigTable.h"
#include "game/growth/PrestigeSystemConfigTable.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreProgressManager.h"
#include "game/popups/UIManager.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveTogether.h"
#include "game/save/StateProperties.h"
#include "game/store/building/InGameDataManager.h"
#include "game/terms/PopUpType.h"
#include "game/terms/WeakDevice.h"
#include "game/texts/Wording.h"
#include "game/town/PrestigeLevelUpAnimation.h"
#include "game/town/TownStore.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;

const engine::Registered<PrestigePopup> registeredPrestigePopup;

}  // namespace

engine::FieldList<PrestigePopup> PrestigePopup::Fields() {
  using P = PrestigePopup;
  return BaseFunctionPopup::Fields() +
         engine::Fields<&P::titleText, &P::storeImg, &P::hintText, &P::gemRewardText, &P::cashRewardText,
                        &P::progressObjRoot, &P::progressBar, &P::progressText, &P::levelUpBtn,
                        &P::incomeRoot, &P::closeBtn, &P::animBg, &P::bgAnimator, &P::rewardAnim,
                        &P::celebratedImg>();
}

engine::HandlerList PrestigePopup::Handlers() {
  return BaseFunctionPopup::Handlers() +
         engine::Handlers<&PrestigePopup::OnClickLevelUpButton, &PrestigePopup::OnClickCollectButton>();
}

void PrestigePopup::Open(MapName store) {
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->Fetch<PrestigePopup>(PopUpType::Prestige, {},
                                              [store](PrestigePopup& popup) { popup.ShowPopUp(store); });
}

void PrestigePopup::ShowPopUp(MapName store) {
  currMap = store;
  if (const auto* pictures = InGameDataManager::Instance()) {
    for (const auto& picture : {storeImg, celebratedImg}) picture->Show(pictures->GetStoreImage(store));
  }
  const PrestigeSystemConfigTable& table = PrestigeSystemConfigTable::Instance();
  Wording::Put(*gemRewardText, "RewardGems", table.GetGemReward(store));
  Wording::Put(*cashRewardText, "RewardCash", table.GetCashReward(store));
  ShowLevelUpPanel();
  // The inherited overload does the opening itself; it comes last, when texts, pictures and button
  // are already set for this store.
  ShowPopUp({}, {});
}

void PrestigePopup::ShowLevelUpPanel() {
  Wording::Put(*titleText, "LevelUpText");
  Wording::Put(*hintText, "ResetStoreText");
  progressObjRoot->SetActive(true);
  incomeRoot->SetActive(false);
  closeBtn->SetActive(true);
  // Worked out anew each time, since this panel also returns after a celebration, when the store
  // has just lost its upgrades.
  const float progress = CalculateProgress();
  const int percent = static_cast<int>(std::nearbyint(progress * 100));
  progressBar->Value = progress;
  Wording::Put(*progressText, "StoreProgressText", percent);
  // The button goes by the same rounded figure as the text: a progress of 0.996 reads 100 and
  // already opens it.
  levelUpBtn->Interactable = percent == 100;
}

// A store without a row has no reward to reach.
float PrestigePopup::CalculateProgress() const {
  const PrestigeSystemConfigTable& table = PrestigeSystemConfigTable::Instance();
  const auto most = static_cast<float>(table.GetMaxIncome(currMap));
  const auto upgrades = static_cast<float>(SaveDataManager::Instance().GetStoreUpgradeCount(currMap));
  // With 50 per upgrade and a maximum of 1000, 12 upgrades earn 600 and give 0.6; 25 would earn
  // 1250, are held at 1000 and give 1.
  const float earned = std::nearbyint(table.GetIncomePerUnlcok(currMap) * upgrades);
  return most > 0 ? std::clamp(earned, 0.0f, most) / most : 0;
}

// ---- it begins anew

// What is lost and what he gets for it are in one save.
void PrestigePopup::OnClickLevelUpButton() {
  if (isRewardWaiting || !levelUpBtn->Interactable) return;
  const Wallet gems = Wallet::Of(CurrencyType::Gem);
  const Wallet cash = Wallet::Of(CurrencyType::Money);
  // Noted before anything is added, because ShowFrom later starts the bars from these amounts.
  initGem = gems.Amount();
  initMoney = cash.Amount();
  SaveTogether([&] {
    // Without a loss there is no reward: the flag stays false, and the check after the save leaves
    // the panel as it was.
    if (!ResetStoreProgress()) return;
    isRewardWaiting = true;
    gems.Keep(PrestigeSystemConfigTable::Instance().GetGemReward(currMap));
    cash.Keep(PrestigeSystemConfigTable::Instance().GetCashReward(currMap));
  });
  if (!isRewardWaiting) return;
  LogChoice("levelup", engine::EnumText(currMap));
  ShowRewardPanel();
}

bool PrestigePopup::ResetStoreProgress() const {
  const auto rows = MapUnlockConfigTable::GetUnlockConfigDataList(currMap);
  if (!rows || rows->empty()) return false;
  SaveDataManager& player = SaveDataManager::Instance();
  // A store that was built anew has been bought more than once, and would stay full.
  const PrestigeSystemConfigTable& table = PrestigeSystemConfigTable::Instance();
  const auto most = static_cast<float>(table.GetMaxIncome(currMap));
  // The surplus goes first. With a maximum of 1000 and 30 per upgrade the cap is 34, so losing 20
  // nodes leaves 14 upgrades, or 420 of 1000. From 80 upgrades, 60 would remain without the cap,
  // and the store would still be full.
  player.LimitUpgradeCounts(currMap, static_cast<int>(std::ceil(most / table.GetIncomePerUnlcok(currMap))));
  bool isAnythingLost = false;
  for (const MapUnlockConfigTable::Row& row : *rows) {
    if (row->BuyItemType == BuyObjectType::Store) continue;  // the way to the next one stays open
    // Only a bought node takes an upgrade off the count, so the two fall in step.
    if (!player.HasBought(row->NodeKey)) continue;
    isAnythingLost = true;
    Saved::PlayerProperties.Change([&](auto& nodes) { std::erase(nodes, row->NodeKey); });
    Saved::ProducedItemNums.Change([&](auto& counts) { counts.Remove(row->NodeKey); });
    RemodelSystemManager::Instance().RemoveContructingNodeEndTime(row->NodeKey);
    player.DecrementUpgradeCounts(currMap);
  }
  player.SetCompleteRewardMap(currMap, false);
  StoreProgressManager::Instance().ReloadAllStoreProgressData();
  // False when none of the rows, apart from those of type Store, was bought; the caller then pays
  // nothing.
  return isAnythingLost;
}

void PrestigePopup::ShowRewardPanel() {
  Wording::Put(*titleText, "HooRay");
  Wording::Put(*hintText, "LevelUpStoreText");
  progressObjRoot->SetActive(false);
  incomeRoot->SetActive(true);
  closeBtn->SetActive(false);
}

void PrestigePopup::OnClickCollectButton() {
  // A weak device goes straight to what otherwise follows the animation, so both ways end in the
  // same state.
  WeakDevice::Is() ? OnCelebrated() : Celebrate();
}

void PrestigePopup::Celebrate() {
  animBg->SetActive(true);
  bgAnimator->PlayAnim();
  // Only the reward's animation carries the callback, so its end closes the whole celebration,
  // however long the background takes.
  rewardAnim->PlayAnim(engine::Callback<>::To<&PrestigePopup::OnCelebrated>(this));
}

void PrestigePopup::OnCelebrated() {
  animBg->SetActive(false);
  ShowRewards();
  ShowLevelUpPanel();
}

void PrestigePopup::ShowRewards() {
  // Both the end of the celebration and the closing come here. Whichever is first clears the flag,
  // and the other does nothing.
  if (!std::exchange(isRewardWaiting, false)) return;
  Wallet::Of(CurrencyType::Gem).ShowFrom(initGem, /*isNoAnim=*/false);
  Wallet::Of(CurrencyType::Money).ShowFrom(initMoney, /*isNoAnim=*/false);
}

void PrestigePopup::OnClickCloseButton() {
  // If he closes it before collecting, the bars still have to catch up with what the save already
  // holds.
  ShowRewards();
  TownStore::ShowChange(currMap);
  BaseFunctionPopup::OnClickCloseButton();
}

}  // namespace game
