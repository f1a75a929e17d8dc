#include "game/progression/upgrades/LevelTrackRow.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/progression/ProgressionEvents.h"
#include "game/progression/upgrades/LevelBar.h"
#include "game/save/SaveDataManager.h"
#include "game/texts/LocalizationHelperBase.h"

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
  checkImgObj->SetActive(false);
  if (isUnlocked) ShowLevels();
}

void LevelTrackRow::ShowLevels() {
  const Track track = GetTrack();
  const bool isStackNext = track.stackLevel == track.speedLevel;
  stackBar->Show(track.stackLevel, track.lastLevel / 2, isStackNext);
  speedBar->Show(track.speedLevel, track.lastLevel / 2, !isStackNext);
  levelText->Text = LocalizationHelperBase::FormatText("UpgradeLv", track.level);

  checkImgObj->SetActive(track.IsComplete());
  cashUpgradeButton->Owner().SetActive(!track.IsComplete());
  gemUpgradeButton->Owner().SetActive(!track.IsComplete());
  infoText->Text = PerfectText();
  SetPrice(cashUpgradePriceText, track.cashPrice);
  SetPrice(gemUpgradePriceText, track.gemPrice);
  CheckAffordable();
}

void LevelTrackRow::CheckAffordable() {
  const Track track = GetTrack();
  cashUpgradeButton->Interactable = IsOffered(CurrencyType::Money, track.cashPrice);
  gemUpgradeButton->Interactable = IsOffered(CurrencyType::Gem, track.gemPrice);
}

void LevelTrackRow::SetPrice(const engine::Ref<engine::Label>& label, int price) {
  label->Text = engine::Format("{0:N0}", price);
}

void LevelTrackRow::BuyLevel(CurrencyType currency) {
  framework::EventCenter::PostEvent<OnMenuSpendCashEvent>();
  const Track track = GetTrack();
  if (track.IsComplete()) return;
  const int price = currency == CurrencyType::Gem ? track.gemPrice : track.cashPrice;
  const LogNames names = GetLogNames();
  if (!LogExpense(names, currency, price, names.name + "_ugrade", track.level)) return;
  SetPopupUsable(false);
  Pay(currency, price);
  SaveDataManager::Instance().SaveTogether([this] { RaiseLevel(); });
  ApplyLevel();
  Celebrate();
  ShowLevels();
  ShowUpgraded(Target(), PopupUsableAgain());
}

bool LevelTrackRow::LogExpense(const LogNames& names, CurrencyType currency, int price,
                               const std::string& item, int value) const {
  LogPayment(IAPLoggingState::Attempt, names.type, names.name, currency, price);
  const bool isPaid = Balance(currency) >= price;
  LogPayment(isPaid ? IAPLoggingState::Success : IAPLoggingState::Fail, names.type, names.name, currency,
             price);
  if (!isPaid) return false;
  LogSuccess(names.choice);
  Localytics::Log_SoftCurrencyPurchase(names.name, item, value, names.type, currency, -price);
  return true;
}

}  // namespace game
