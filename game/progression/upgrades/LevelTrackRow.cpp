/*
 * Shows one counter of levels and sells the next level for money or gems. The row keeps no levels
 * itself: each method asks GetTrack afresh, so it sees what RaiseLevel has just saved. A click
 * runs through BuyLevel and Sell, and only a paid level is applied, celebrated and drawn.
 * CheckIsUnlockedOrNot decides what is visible at all and leaves the details to ShowLevels.
 */
#include "game/progression/upgrades/LevelTrackRow.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/progression/ProgressionEvents.h"
#include "game/progression/upgrades/LevelBar.h"
#include "game/services/Localytics.h"
#include "game/texts/Wording.h"

namespace game {
engine::FieldList<LevelTrackRow> LevelTrackRow::Fields() {
  return UpgradeRow::Fields() +
         engine::Fields<&LevelTrackRow::stackBar, &LevelTrackRow::speedBar, &LevelTrackRow::levelText,
                        &LevelTrackRow::cashUpgradeButton, &LevelTrackRow::gemUpgradeButton,
                        &LevelTrackRow::cashUpgradePriceText, &LevelTrackRow::gemUpgradePriceText,
                        &LevelTrackRow::checkImgObj, &LevelTrackRow::infoText, &LevelTrackRow::lockObj>();
}

engine::HandlerList LevelTrackRow::Handlers() {
  return engine::Handlers<&LevelTrackRow::OnCashUpgradeClick, &LevelTrackRow::OnGemUpgradeClick>();
}

void LevelTrackRow::OnEnabled() {
  // The row can be enabled before it has been given its data, and GetTrack would have nothing to
  // report.
  if (HasData()) CheckIsUnlockedOrNot();
}

void LevelTrackRow::CheckIsUnlockedOrNot() {
  const bool isUnlocked = IsUnlocked();
  lockObj->SetActive(!isUnlocked);
  stackBar->Owner().SetActive(isUnlocked);
  speedBar->Owner().SetActive(isUnlocked);
  levelText->Owner().SetActive(isUnlocked);
  cashUpgradeButton->Owner().SetActive(isUnlocked);
  gemUpgradeButton->Owner().SetActive(isUnlocked);
  // Hidden first, so that a locked row has no check mark; ShowLevels brings it back when all is
  // bought.
  checkImgObj->SetActive(false);
  if (isUnlocked) ShowLevels();
}

void LevelTrackRow::ShowLevels() {
  const Track track = GetTrack();
  // Stack goes first in each pair: levels 2 and 2 mark stack as next, 3 and 2 mark speed. Each bar
  // gets half of the levels, so 10 levels make two bars of 5.
  const bool isStackNext = track.stackLevel == track.speedLevel;
  stackBar->Show(track.stackLevel, track.lastLevel / 2, isStackNext);
  speedBar->Show(track.speedLevel, track.lastLevel / 2, !isStackNext);
  // Levels are counted from 0, but the player reads them from 1.
  Wording::Put(*levelText, "UpgradeLv", track.level + 1);

  checkImgObj->SetActive(track.IsComplete());
  cashUpgradeButton->Owner().SetActive(!track.IsComplete());
  gemUpgradeButton->Owner().SetActive(!track.IsComplete());
  Wording::Put(*infoText, PerfectKey());
  Wording::PutPrice(*cashUpgradePriceText, track.cashPrice);
  Wording::PutPrice(*gemUpgradePriceText, track.gemPrice);
  CheckAffordable();
}

void LevelTrackRow::CheckAffordable() {
  const Track track = GetTrack();
  cashUpgradeButton->Interactable = IsOffered(CurrencyType::Money, track.cashPrice);
  gemUpgradeButton->Interactable = IsOffered(CurrencyType::Gem, track.gemPrice);
}

void LevelTrackRow::BuyLevel(CurrencyType currency) {
  framework::EventCenter::PostEvent<OnMenuSpendCashEvent>();
  const Track track = GetTrack();
  if (track.IsComplete()) return;
  const int price = currency == CurrencyType::Gem ? track.gemPrice : track.cashPrice;
  if (!Sell("ugrade", GetLogNames(), currency, price, [this] { RaiseLevel(); })) return;
  // The popup stays unusable while the upgrade is shown; the callback handed to ShowUpgraded is
  // what gives it back.
  SetPopupUsable(false);
  ApplyLevel();
  Celebrate();
  ShowLevels();
  ShowUpgraded(Target(), PopupUsableAgain());
}

bool LevelTrackRow::Sell(const std::string& what, const LogNames& names, CurrencyType currency, int price,
                         std::function<void()> grant) const {
  // Read before the purchase, because its grant may raise the level; the log gets the level at
  // which the player paid.
  const int level = GetTrack().level;
  const Purchase purchase{.Currency = currency,
                          .Price = price,
                          .Source = kLogSource,
                          .ItemType = names.type,
                          .ItemId = names.name,
                          .Grant = std::move(grant)};
  if (!purchase.TryBuy()) return false;
  LogSuccess(names.choice);
  // Spending is logged as a negative amount: a price of 200 goes out as -200.
  Localytics::Log_SoftCurrencyPurchase(names.name, names.name + "_" + what, level, names.type, currency,
                                       -price);
  return true;
}

}  // namespace game
