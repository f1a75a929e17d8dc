/*
 * Runs an upgrade row with two sections, one for each track, which are shown and sold
 * independently. Refresh hides what is missing or locked, lets CheckButton fill the rest and ends
 * in CheckAffordable, which decides what can be pressed. The sign of the price picks the way to
 * pay: below zero it is a video, from zero up the currency button. Buy and WatchVideo both end in
 * ShowUpgrade, which blocks the popup, redraws the row and shows the result. SetUp has to come
 * before anything that reads the upgrade data.
 */
#include "game/progression/upgrades/UpgradePanelElement.h"

#include "framework/EventCenter.h"
#include "game/ads/AdsManager.h"
#include "game/ads/RvButtonUI.h"
#include "game/growth/MapUpgradeConfigData.h"
#include "game/popups/PopupEvents.h"
#include "game/progression/ProgressionEvents.h"
#include "game/services/Localytics.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tutorial/TutorialPointers.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<UpgradePanelElement> registeredUpgradePanelElement;

}  // namespace

engine::FieldList<UpgradePanelElement::Section> UpgradePanelElement::Section::Fields() {
  return engine::Fields<&Section::panel, &Section::descriptionPanel, &Section::levelText,
                        &Section::normalButton, &Section::currencyText, &Section::moneyIcon,
                        &Section::energyIcon, &Section::rvButton>();
}

engine::FieldList<UpgradePanelElement> UpgradePanelElement::Fields() {
  return NodeUpgradeRow::Fields() + engine::Fields<&UpgradePanelElement::stack, &UpgradePanelElement::speed,
                                                   &UpgradePanelElement::stackNormalRedDot>();
}

engine::HandlerList UpgradePanelElement::Handlers() {
  return engine::Handlers<
      &UpgradePanelElement::OnStackCurrencyButtonClick, &UpgradePanelElement::OnSpeedCurrencyButtonClick,
      &UpgradePanelElement::OnStackRvButtonClick, &UpgradePanelElement::OnSpeedRvButtonClick>();
}

void UpgradePanelElement::Init(const Data& data) {
  SetUp(data);
  Refresh();
}

void UpgradePanelElement::ShowTutorial() {
  // The dot is shown in any case, the pointer just where there is a TutorialPointers to show it.
  stackNormalRedDot->SetActive(true);
  if (auto* tutorials = TutorialPointers::Instance()) {
    tutorials->ShowTutorialUI(stack.normalButton.Get(), TutorialArowUIPosition::TOP);
  }
}

void UpgradePanelElement::OnEnabled() {
  // A row can be enabled before Init has given it data, and Refresh would have nothing to read
  // then. Later on, this brings it up to date whenever it is shown again.
  if (UpgradeData()) Refresh();
}

// ---- what it shows

void UpgradePanelElement::Refresh() {
  for (const UpgradeTrack track : {UpgradeTrack::Stack, UpgradeTrack::Speed}) {
    const Section& section = Of(track);
    section.panel->SetActive(Has(track));
    section.descriptionPanel->SetActive(IsUnlocked());
    if (IsUnlocked()) {
      CheckButton(track);
    } else {
      // Both are hidden here because CheckButton, which otherwise chooses between them, isn't
      // called while the row is locked.
      section.normalButton->Owner().SetActive(false);
      section.rvButton->Owner().SetActive(false);
    }
  }
  CheckAffordable();
}

void UpgradePanelElement::CheckButton(UpgradeTrack track) {
  if (!Has(track)) return;
  const Section& section = Of(track);
  const bool isMax = IsMax(track);
  // At the maximum the price isn't asked for at all. A price of -1 shows the video button, 0 the
  // normal button without an icon, and 250 the normal button with the icon of its currency. At the
  // maximum the normal button stays, without an icon.
  const bool isVideo = !isMax && Price(track) < 0;
  const bool hasPrice = !isMax && Price(track) > 0;
  PutLevel(*section.levelText, track, /*isNextShown=*/!isMax);
  section.rvButton->Owner().SetActive(isVideo);
  section.normalButton->Owner().SetActive(!isVideo);
  PutPrice(*section.currencyText, track);
  section.moneyIcon->SetActive(hasPrice && Currency() == CurrencyType::Money);
  section.energyIcon->SetActive(hasPrice && Currency() == CurrencyType::Energy);
}

void UpgradePanelElement::CheckAffordable() {
  for (const UpgradeTrack track : {UpgradeTrack::Stack, UpgradeTrack::Speed}) {
    // The currency button depends on the lock and the purse, the video button on the lock alone,
    // as a video takes nothing from the purse.
    Of(track).normalButton->Interactable = !IsLocked() && CanAfford(track);
    Of(track).rvButton->SetInteractable(!IsLocked());
  }
}

// ---- what is pressed

void UpgradePanelElement::OnStackCurrencyButtonClick() {
  EventCenter::PostEvent<OnMenuSpendCashEvent>();
  Buy(UpgradeTrack::Stack);
}

void UpgradePanelElement::OnSpeedCurrencyButtonClick() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  Buy(UpgradeTrack::Speed);
}

void UpgradePanelElement::OnStackRvButtonClick() {
  WatchVideo(UpgradeTrack::Stack);
}

void UpgradePanelElement::OnSpeedRvButtonClick() {
  WatchVideo(UpgradeTrack::Speed);
}

void UpgradePanelElement::PressUpgrade(UpgradeTrack track) {
  if (IsMax(track)) return;
  // A free step, with a price of 0, goes through Buy like a paid one.
  Price(track) < 0 ? WatchVideo(track) : Buy(track);
}

void UpgradePanelElement::Buy(UpgradeTrack track) {
  if (IsMax(track)) return;
  const int price = Price(track);
  // This and the texts below are read before Upgrade raises the level. Afterwards the level would
  // no longer be 0, and the first upgrade would go unnoticed.
  const bool isFirst = IsPlayer() && track == UpgradeTrack::Stack && Level(track) == 0;
  const std::string type = GetLogItemType(track);
  const std::string name = GetLogItemName(track);
  // Ends in the level he starts from: a step from 2 to 3 is logged with _2.
  const std::string item = engine::Format("{0}_{1}_{2}", name, UpgradeData()->nodeKey, Level(track));
  const bool isLogged = Currency() == CurrencyType::Money;
  // Holds its surroundings by reference, so it may be called just while Buy is running. An attempt
  // or a failure reports 0 as paid, a success the price.
  const auto log = [&](IAPLoggingState state, const std::string& error) {
    const int paid = state == IAPLoggingState::Success ? price : 0;
    if (isLogged) Localytics::Log_LTVExpense(state, type, name, CurrencyType::Money, paid, kLogSource, error);
  };
  // If the upgrade doesn't come about, the popup hasn't been blocked yet and nothing has to be
  // undone.
  if (!Upgrade(track, {.Currency = Currency(), .Price = price, .Log = log})) return;
  LogSuccess(GetLogChoice(track));
  if (isLogged) Localytics::Log_SoftCurrencyPurchase(name, item, price, type, CurrencyType::Money, -price);
  ShowUpgrade();
  // Comes last because the panel may answer by closing itself at once, which it does in the
  // tutorial.
  if (isFirst && EnableFeatureTable::EnableNewOnboardingToggle()) EventCenter::PostEvent<OnFirstUpgrade>();
}

void UpgradePanelElement::WatchVideo(UpgradeTrack track) {
  EventCenter::PostEvent<OnUIInteractEvent>();
  if (AdsManager::Instance().TakesTicket()) {
    Localytics::Log_LTVExpense(IAPLoggingState::Attempt, GetLogItemType(track), GetLogItemName(track),
                               CurrencyType::RvTicket, 1, kLogSource);
  }
  // Blocked from here until the video is over, so that no second purchase starts meanwhile.
  SetPopupUsable(false);
  AdsManager::Instance().ShowRewardedVideoAd("Upgrade", GetLogItemType(track), GetLogItemName(track),
                                             {this, [this, track](bool isEarned) {
                                                // Without a reward the popup has to be released
                                                // here. With one, ShowUpgrade passes on the callback
                                                // that releases it.
                                                if (!isEarned) return SetPopupUsable(true);
                                                LogSuccess(GetLogChoice(track));
                                                // The video was the payment, so the step itself
                                                // takes nothing from the purse.
                                                Upgrade(track, Free());
                                                ShowUpgrade();
                                              }});
}

void UpgradePanelElement::ShowUpgrade() {
  SetPopupUsable(false);
  // Redrawn before the upgrade is shown, so the row has the new level and price by the time the
  // popup can be used again.
  Refresh();
  ShowUpgraded(Target(), PopupUsableAgain());
}

}  // namespace game
