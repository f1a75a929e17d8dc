/*
 * Runs an upgrade row in which two tabs share one currency button and one group of other ways to
 * pay. Whatever is drawn or bought goes by selected_, so Select has to set it before the buttons
 * are used. A price below zero puts the group in place of the currency button. Money, gems,
 * tickets and videos all lead to FinishUpgrade, which takes a Purchase, makes the upgrade, redraws
 * the row and shows the result.
 */
#include "game/progression/upgrades/UpgradePanelElementV2.h"

#include "framework/EventCenter.h"
#include "game/ads/AdsManager.h"
#include "game/ads/RvButtonGroup.h"
#include "game/growth/MapUpgradeConfigData.h"
#include "game/popups/PopupEvents.h"
#include "game/progression/ProgressionEvents.h"
#include "game/services/Localytics.h"
#include "game/store/StoreEvents.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tutorial/TutorialPointers.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<UpgradePanelElementV2> registeredUpgradePanelElementV2;

}  // namespace

engine::FieldList<UpgradePanelElementV2::UpgradeTab> UpgradePanelElementV2::UpgradeTab::Fields() {
  return engine::Fields<&UpgradeTab::obj, &UpgradeTab::text, &UpgradeTab::next, &UpgradeTab::nextLevelText,
                        &UpgradeTab::selectObj>();
}

engine::FieldList<UpgradePanelElementV2> UpgradePanelElementV2::Fields() {
  return NodeUpgradeRow::Fields() +
         engine::Fields<&UpgradePanelElementV2::stackUpgradeTab, &UpgradePanelElementV2::speedUpgradeTab,
                        &UpgradePanelElementV2::currencyButton, &UpgradePanelElementV2::currencyText,
                        &UpgradePanelElementV2::moneyIcon, &UpgradePanelElementV2::tutorialRedDot,
                        &UpgradePanelElementV2::rvButtonGroup>();
}

engine::HandlerList UpgradePanelElementV2::Handlers() {
  return engine::Handlers<&UpgradePanelElementV2::SelectStackTab, &UpgradePanelElementV2::SelectSpeedTab,
                          &UpgradePanelElementV2::OnClickCurrencyButton>();
}

void UpgradePanelElementV2::OnCreated() {
  // Connected once when the row is created and not in Init, so that one choice leads to one
  // purchase.
  rvButtonGroup->OnChosen() += engine::Callback<RvPayment>::To<&UpgradePanelElementV2::BuyInstead>(this);
}

void UpgradePanelElementV2::Init(const Data& data) {
  SetUp(data);
  stackUpgradeTab.obj->SetActive(IsUnlocked() && Has(UpgradeTrack::Stack));
  // The player's row gets no speed tab, even if his data has such a track.
  speedUpgradeTab.obj->SetActive(IsUnlocked() && !IsPlayer() && Has(UpgradeTrack::Speed));
  // Comes after SetUp because it draws from the data. If the row has neither track, ShowTab and
  // ShowButtons notice that themselves.
  Select(Has(UpgradeTrack::Stack) ? UpgradeTrack::Stack : UpgradeTrack::Speed);
}

void UpgradePanelElementV2::ShowTutorial() {
  tutorialRedDot->SetActive(true);
  if (auto* tutorials = TutorialPointers::Instance()) {
    tutorials->ShowTutorialUI(currencyButton.Get(), TutorialArowUIPosition::TOP_RIGHT);
  }
}

// ---- what it shows

void UpgradePanelElementV2::Select(UpgradeTrack track) {
  // Set first, since ShowTab compares each tab with it to tell which one is in front.
  selected_ = track;
  ShowTab(UpgradeTrack::Stack);
  ShowTab(UpgradeTrack::Speed);
  ShowButtons();
}

void UpgradePanelElementV2::ShowTab(UpgradeTrack track) {
  if (!Has(track)) return;
  const UpgradeTab& tab = Of(track);
  PutLevel(*tab.text, track);
  // At level 2 this is the value of level 3. At the maximum there is no such step, and the line
  // below hides the part that shows it.
  tab.nextLevelText->Text = ValueText(track, Level(track) + 1);
  tab.next->SetActive(track == selected_ && !IsMax(track));
  tab.selectObj->SetActive(track == selected_);
}

void UpgradePanelElementV2::ShowButtons() {
  const bool isSold = IsUnlocked() && Has(selected_);
  const bool isVideo = isSold && !IsMax(selected_) && Price(selected_) < 0;
  // One of the two is shown, or neither while the row is locked. At the maximum the currency
  // button stays without its icon, and CheckAffordable keeps it from being pressed.
  rvButtonGroup->Owner().SetActive(isVideo);
  currencyButton->Owner().SetActive(isSold && !isVideo);
  if (!isSold) return;
  PutPrice(*currencyText, selected_);
  moneyIcon->SetActive(!IsMax(selected_) && Price(selected_) > 0);
  CheckAffordable();
}

void UpgradePanelElementV2::CheckAffordable() {
  // A price of 0 still counts as one for money, so a free step is had with the currency button.
  const bool isForMoney = Has(selected_) && !IsMax(selected_) && Price(selected_) >= 0;
  currencyButton->Interactable = isForMoney && IsOffered(CurrencyType::Money, Price(selected_));
  rvButtonGroup->SetInteractable(!IsLocked());
}

// ---- what is pressed

void UpgradePanelElementV2::OnClickCurrencyButton() {
  EventCenter::PostEvent<OnMenuSpendCashEvent>();
  // A price below zero stands for a video and must not reach BuyWith as an amount.
  if (!IsMax(selected_) && Price(selected_) >= 0) BuyWith(CurrencyType::Money, Price(selected_));
}

void UpgradePanelElementV2::BuyInstead(RvPayment payment) {
  const bool isForGems = payment == RvPayment::Gem;
  isForGems ? EventCenter::PostEvent<OnMenuSpendGemsEvent>() : EventCenter::PostEvent<OnUIInteractEvent>();
  if (payment == RvPayment::Video) return BuyForVideo();
  // The price comes with the chosen payment, because the track's own is below zero here and says
  // merely that a video is due.
  BuyWith(isForGems ? CurrencyType::Gem : CurrencyType::RvTicket, payment.Price);
}

void UpgradePanelElementV2::BuyForVideo() {
  // Also keeps the tab from being changed while the video runs: finish reads selected_ at its end
  // and would otherwise upgrade the other track.
  SetPopupUsable(false);
  const auto finish = [this](bool isEarned) {
    if (!isEarned) return SetPopupUsable(true);
    LogSuccess(GetLogChoice(selected_));
    FinishUpgrade(Free());
  };
  AdsManager::Instance().ShowRewardedVideoAd("Upgrade", GetLogItemType(selected_), GetLogItemName(selected_),
                                             {this, finish}, VideoButton::AmongOthers);
}

void UpgradePanelElementV2::PressUpgrade(UpgradeTrack track) {
  if (!Has(track) || IsMax(track)) return;
  // The methods below take no track and buy for selected_, so the tab has to be changed first.
  Select(track);
  Price(track) < 0 ? BuyInstead(RvPayment::Video) : OnClickCurrencyButton();
}

void UpgradePanelElementV2::BuyWith(CurrencyType currency, int price) {
  if (IsMax(selected_)) return;
  const std::string type = GetLogItemType(selected_);
  const std::string name = GetLogItemName(selected_);
  // Put together before the upgrade, so it holds the level he starts from and not the one he
  // reaches.
  const std::string item = engine::Format("{0}_{1}_{2}", name, UpgradeData()->nodeKey, Level(selected_));
  const bool isSold = FinishUpgrade(
      {.Currency = currency, .Price = price, .Source = kLogSource, .ItemType = type, .ItemId = name});
  // Gems and tickets leave this entry out. The price goes in twice, as the cost and as the change
  // of the purse: 250 and -250.
  if (isSold && currency == CurrencyType::Money) {
    Localytics::Log_SoftCurrencyPurchase(name, item, price, type, currency, -price);
  }
}

bool UpgradePanelElementV2::FinishUpgrade(const Purchase& step) {
  // Has to be read before Upgrade, which raises the level from 0.
  const bool isFirst = IsPlayer() && Level(UpgradeTrack::Stack) == 0;
  // Nothing has been blocked or redrawn yet, so a purchase that fails leaves the row as it was.
  if (!Upgrade(selected_, step)) return false;
  SetPopupUsable(false);
  ShowTab(selected_);
  ShowButtons();
  ShowUpgraded(Target(), PopupUsableAgain());
  // Posted after the row is done with its own work, since in the tutorial the panel closes in
  // answer to it.
  if (isFirst && EnableFeatureTable::EnableNewOnboardingToggle()) EventCenter::PostEvent<OnFirstUpgrade>();
  return true;
}

}  // namespace game
