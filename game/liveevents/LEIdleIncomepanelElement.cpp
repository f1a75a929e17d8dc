#include "game/liveevents/LEIdleIncomepanelElement.h"

#include <cmath>

#include "framework/EventCenter.h"
#include "game/ads/RvPurchase.h"
#include "game/liveevents/LiveEventEvents.h"
#include "game/liveevents/LiveEventManager.h"
#include "game/popups/BasePopup.h"
#include "game/services/Localytics.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/texts/TextsEvents.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;
using Texts = LocalizationHelperBase;

const engine::Registered<LEIdleIncomepanelElement> registeredLEIdleIncomepanelElement;

const LiveEventIdleIncome* Income() {
  return LiveEventManager::Instance().IdleIncome();
}

constexpr const char* kLogSource = "idle_income_popup";
constexpr const char* kAttemptId = "LE_store_income";

void LogIncome(IAPLoggingState state, int reward, const std::string& error) {
  const char* itemId = state == IAPLoggingState::Attempt ? kAttemptId : "store_income";
  Localytics::Log_LTVIncome(state, RewardType::LE_money, itemId, CurrencyType::LE_money, reward, kLogSource,
                            error);
}

void LogChoice() {
  const float shownTime = BasePopup::SecondsShown();
  Localytics::Log_InteractWithPopUp("confirm", "LE_idle_income_popup", "collect_double_income", "overworld",
                                    0, shownTime, "none");
}

// What it holds when it is paid out counts, and nothing once the event is over.
void ClaimTwice() {
  if (!Income()) return;
  EventCenter::PostEvent<OnClaimCashEvent>();
  Income()->ClaimIdleIncome(2);
}

}  // namespace

engine::FieldList<LEIdleIncomepanelElement> LEIdleIncomepanelElement::Fields() {
  using E = LEIdleIncomepanelElement;
  return engine::Fields<&E::storeNameText, &E::progressText, &E::awaitPanel, &E::availableTimerText,
                        &E::currentCashText, &E::loadingBar, &E::claimPanel, &E::redDotObj, &E::maxCashText,
                        &E::noProgressPanel>();
}
engine::HandlerList LEIdleIncomepanelElement::Handlers() {
  return engine::Handlers<&LEIdleIncomepanelElement::OnClickClaimButton,
                          &LEIdleIncomepanelElement::OnClickRvClaimButton>();
}

void LEIdleIncomepanelElement::OnEnabled() {
  EventCenter::UnregisterEvent<LocalizationUpdateEvent, &LEIdleIncomepanelElement::UpdateUi>(this);
  EventCenter::RegisterEvent<LocalizationUpdateEvent, &LEIdleIncomepanelElement::UpdateUi>(this);
  EventCenter::UnregisterEvent<LiveEventEndEvent, &LEIdleIncomepanelElement::UpdateUi>(this);
  EventCenter::RegisterEvent<LiveEventEndEvent, &LEIdleIncomepanelElement::UpdateUi>(this);
  UpdateUi();
}

void LEIdleIncomepanelElement::UpdateUi() {
  if (!Income()) return Owner().SetActive(false);  // the event has just ended
  for (const auto& panel : {noProgressPanel, awaitPanel, claimPanel, redDotObj}) panel->SetActive(false);
  const LiveEventIdleIncome& income = *Income();
  storeNameText->Text = Texts::GetText(LiveEventManager::Instance().CurrentEventName());
  progressText->Text = Texts::FormatText("IdleIncome_complete",
                                         static_cast<int>(std::nearbyint(income.GetUnlockProgress() * 100)));
  if (income.GetUnlockProgress() == 0) return noProgressPanel->SetActive(true);

  const int current = income.GetCurrentIncome();
  const std::string amount = engine::Format("{0:N0}/{1:N0}", current, income.GetIncomeLimit());
  if (current > 0) {
    claimPanel->SetActive(true);
    redDotObj->SetActive(current >= income.GetIncomeLimit());
    maxCashText->Text =
        amount + (income.GetChargingProgress() == 1 ? " " + Texts::GetText("Upgrade_Max") : "");
    return;
  }
  awaitPanel->SetActive(true);
  const engine::TimeSpan left = income.GetRemainTime();
  availableTimerText->Text = Texts::FormatText("IdleIncomeTimer", left.Hours(), left.Minutes());
  currentCashText->Text = amount;
  loadingBar->Value = static_cast<float>(income.GetChargingProgress());
}

void LEIdleIncomepanelElement::OnClickClaimButton() {
  if (!Income()) return UpdateUi();
  EventCenter::PostEvent<OnClaimCashEvent>();
  Income()->ClaimIdleIncome(1);
  UpdateUi();
}

void LEIdleIncomepanelElement::OnClickRvClaimButton() {
  if (isPaying_ || !Income()) return;
  isPaying_ = true;
  BasePopup::SetAllInteractable(false);
  const int reward = 2 * Income()->GetCurrentIncome();
  const RvPurchase purchase{
      .Source = kLogSource,
      .ItemType = "coin",
      .ItemId = "store_income",
      .Ticket = {{kLogSource, "coin", kAttemptId}},
      .Button = VideoButton::Alone,
      .Log = [reward](IAPLoggingState state, const std::string& error) { LogIncome(state, reward, error); },
      .Grant = &ClaimTwice};
  LogChoice();
  purchase.Buy(RvPayment::Video, {this, [this](bool) {
                                    isPaying_ = false;
                                    BasePopup::SetAllInteractable(true);
                                    UpdateUi();
                                  }});
}

}  // namespace game
