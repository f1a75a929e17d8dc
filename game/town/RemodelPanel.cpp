/*
 * Shows what remodelling a complete store brings, carries it out and hands over the reward. Init
 * picks the store once, when the panel is created, and the rest works on that one. The remodel
 * button raises the level and books the reward in a single save, then swaps the two panels.
 * Collecting is just closing: OnClickCloseButton lets the wallet bars catch up and refreshes the
 * store, or drives to it anew if the player is inside.
 */
#include "game/town/RemodelPanel.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/growth/RemodelConfigTable.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreProgressManager.h"
#include "game/progression/IncomeUtility.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/save/SaveDataManager.h"
#include "game/save/SaveTogether.h"
#include "game/services/FirebaseHelper.h"
#include "game/services/Localytics.h"
#include "game/store/building/InGameDataManager.h"
#include "game/texts/Wording.h"
#include "game/town/OverWorldManager.h"
#include "game/town/StoreStars.h"
#include "game/town/TownEvents.h"
#include "game/town/TownMapManager.h"
#include "game/town/TownStore.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

const engine::Registered<RemodelPanel> registeredRemodelPanel;

// Whose page the player has before him, or where he is.
MapName FindStore() {
  // The order matters: the town's page comes first, then the map's, and the saved current store
  // serves only where neither exists.
  if (const auto* town = OverWorldManager::Instance()) return town->CurrentMap();
  if (const auto* map = TownMapManager::Instance()) return map->CurrentMap();
  return PlayerPrefsProperties::CurrentMap();
}

}  // namespace

engine::FieldList<RemodelPanel> RemodelPanel::Fields() {
  using P = RemodelPanel;
  return BaseFunctionPopup::Fields() +
         engine::Fields<&P::storeName, &P::storeIcon, &P::starSet, &P::rewardGem, &P::rewardCash,
                        &P::beforeMaxCash, &P::afterMaxCash, &P::progressInBar, &P::storeProgress,
                        &P::remodelPanel, &P::remodelBtn, &P::completePanel, &P::claimBtn>();
}

engine::HandlerList RemodelPanel::Handlers() {
  return BaseFunctionPopup::Handlers() +
         engine::Handlers<&RemodelPanel::onRemodelStoreClick, &RemodelPanel::OnCollectRewardClick>();
}

void RemodelPanel::OnCreated() {
  BaseFunctionPopup::OnCreated();
  Init();
}

void RemodelPanel::Init() {
  mapName = FindStore();
  if (const auto* pictures = InGameDataManager::Instance()) storeIcon->Show(pictures->GetStoreImage(mapName));
  Wording::Put(*storeName, [map = mapName] { return TownStore::Name(map); });
  const int level = RemodelSystemManager::Instance().GetStoreLevel(mapName);
  // Levels count from 0 but stars from 1, so a store never remodelled shows one star.
  starSet->Show(level + 1);
  ShowRewards();

  const float progress = StoreProgressManager::Instance().GetStoreProgress(mapName);
  progressInBar->Value = progress;
  storeProgress->Text = std::to_string(static_cast<int>(std::nearbyint(progress * 100))) + "%";
  // Full progress alone isn't enough: at the highest level there is nothing left to build.
  remodelBtn->Interactable = progress == 1 && level < RemodelSystemManager::kHighestLevel;
}

void RemodelPanel::ShowRewards() {
  const RemodelConfigTable& table = RemodelConfigTable::Instance();
  const int level = RemodelSystemManager::Instance().GetStoreLevel(mapName);
  // At the highest level next stays equal to level, so the table isn't asked for a level beyond it
  // and both maximum amounts read the same.
  const int next = std::min(level + 1, RemodelSystemManager::kHighestLevel);
  // Kept in the members because the click pays out these very amounts, so he gets what the panel
  // showed.
  rewardCashAmount = table.GetCashReward(mapName, next);
  rewardGemAmount = table.GetGemReward(mapName, next);
  Wording::Put(*rewardGem, "RewardGems", rewardGemAmount);
  Wording::Put(*rewardCash, "RewardCash", rewardCashAmount);
  beforeMaxCash->Text = engine::Format("{0:N0}", table.GetMaxIncome(mapName, level));
  afterMaxCash->Text = engine::Format("{0:N0}", table.GetMaxIncome(mapName, next));
}

// The new level and its reward are one thing in the save. A store that is empty again holds less, but what it
// has earned already still waits for him.
void RemodelPanel::onRemodelStoreClick() {
  // Once the reward waits, a second press must not raise the level and pay again.
  if (isRewardWaiting || !remodelBtn->Interactable) return;
  const Wallet gems = Wallet::Of(CurrencyType::Gem);
  const Wallet cash = Wallet::Of(CurrencyType::Money);
  // The bars start from these amounts when the panel closes, so they are read before the reward is
  // added.
  gemsBefore = gems.Amount();
  cashBefore = cash.Amount();
  SaveTogether([&] {
    // Has to come before the level goes up: the current income is still that of the old level
    // here, and it is what stays collectable.
    SaveDataManager::Instance().SetStoreMinCollectMoney(mapName, IncomeUtility::GetCurrIncome(mapName));
    RemodelSystemManager::Instance().IncrementStoreLevel(mapName);
    gems.Keep(rewardGemAmount);
    cash.Keep(rewardCashAmount);
  });
  Localytics::Log_RemodelSystem(mapName);
  isRewardWaiting = true;
  remodelPanel->SetActive(false);
  completePanel->SetActive(true);
  framework::EventCenter::PostEvent<OnFeastEvent>();
}

void RemodelPanel::OnCollectRewardClick() {
  // Shut before closing, so a second press while the panel goes away does nothing.
  claimBtn->Interactable = false;
  OnClickCloseButton();
}

// Also when he closes it without collecting: then the bars catch up.
void RemodelPanel::OnClickCloseButton() {
  bool isBuilt = false;  // around the player, who sees it as soon as he comes in anew
  // The flag is cleared as it is read, so closing twice neither replays the bars nor drives off
  // twice.
  if (std::exchange(isRewardWaiting, false)) {
    Wallet::Of(CurrencyType::Gem).ShowFrom(gemsBefore, /*isNoAnim=*/false);
    Wallet::Of(CurrencyType::Money).ShowFrom(cashBefore, /*isNoAnim=*/false);
    TownStore::ShowChange(mapName);
    // Neither the town nor the map is there, so he stands in a store, which has to be entered
    // again to show the change.
    isBuilt = !OverWorldManager::Instance() && !TownMapManager::Instance();
  }
  BaseFunctionPopup::OnClickCloseButton();
  FirebaseHelper::Instance().LogEvent("close_remodel_panel");
  // Left to the end, after the panel is closed and the event is logged, since it takes the player
  // away from here.
  if (isBuilt) TownStore::DriveTo(mapName);
}

}  // namespace game
