#include "game/town/IdleIncomePanelElement.h"

#include <cmath>

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/ads/AdsManager.h"
#include "game/growth/GrowthEvents.h"
#include "game/growth/RemodelSystemManager.h"
#include "game/growth/StoreProgressManager.h"
#include "game/popups/BasePopup.h"
#include "game/popups/PopupEvents.h"
#include "game/progression/IncomeUtility.h"
#include "game/services/Localytics.h"
#include "game/store/building/InGameDataManager.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/texts/TextsEvents.h"
#include "game/town/TownStore.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;
using Text = LocalizationHelperBase;

const engine::Registered<IdleIncomePanelElement> registeredIdleIncomePanelElement;

constexpr const char* kLogSource = "idle_income_popup";

void LogDouble(IAPLoggingState state, int reward, const std::string& error = {}) {
  Localytics::Log_LTVIncome(state, "coin", "store_income", reward, 0, 0, 0, kLogSource, error);
}

}  // namespace

engine::FieldList<IdleIncomePanelElement> IdleIncomePanelElement::Fields() {
  using E = IdleIncomePanelElement;
  return engine::Fields<&E::storeImage, &E::storeNameText, &E::progressText, &E::awaitPanel,
                        &E::availableTimerText, &E::currentCashText, &E::loadingBar, &E::claimPanel,
                        &E::maxCashText, &E::LockedPanel, &E::lockedHintText, &E::noProgressPanel>();
}

engine::HandlerList IdleIncomePanelElement::Handlers() {
  return engine::Handlers<&IdleIncomePanelElement::OnClickClaimButton,
                          &IdleIncomePanelElement::OnClickRvClaimButton>();
}

void IdleIncomePanelElement::Init(MapName map) {
  mapName = map;
  EventCenter::RegisterEvent<OnCollectIdleIncome, &IdleIncomePanelElement::OnCollected>(this);
  EventCenter::RegisterEvent<LocalizationUpdateEvent, &IdleIncomePanelElement::UpdateUi>(this);
  UpdateUi();
}

void IdleIncomePanelElement::UpdateUi() {
  for (const auto& panel : {awaitPanel, claimPanel, LockedPanel, noProgressPanel}) panel->SetActive(false);
  storeNameText->Text = TownStore::Name(mapName);
  if (const auto* pictures = InGameDataManager::Instance())
    storeImage->Show(pictures->GetStoreImage(mapName));
  if (!TownStore::IsOpen(mapName)) return ShowLocked();

  const float progress = StoreProgressManager::Instance().GetStoreProgress(mapName);
  progressText->Text =
      Text::FormatText("IdleIncome_complete", static_cast<int>(std::nearbyint(progress * 100)));
  if (progress == 0 && !RemodelSystemManager::Instance().IsStoreRemodel(mapName)) {
    return noProgressPanel->SetActive(true);
  }
  ShowIncome();
}

void IdleIncomePanelElement::ShowLocked() {
  LockedPanel->SetActive(true);
  progressText->Text = Text::GetText("Locked");
  lockedHintText->Text =
      Text::FormatText("IdleIncome_unlockCondiction", TownStore::Name(TownStore::Before(mapName)));
}

void IdleIncomePanelElement::ShowIncome() {
  const int current = IncomeUtility::GetCurrIncome(mapName);
  const std::string amount = engine::Format("{0:N0}/{1:N0}", current, IncomeUtility::GetLimitIncome(mapName));
  if (current > 0) {
    claimPanel->SetActive(true);
    const bool isFull = IncomeUtility::isIncomeReady(mapName);
    maxCashText->Text = isFull ? amount + " " + Text::GetText("Upgrade_Max") : amount;
    return;
  }
  awaitPanel->SetActive(true);
  const int minutes = IncomeUtility::GetRemainMinuteToClaim(mapName);
  availableTimerText->Text = Text::FormatText("IdleIncomeTimer", minutes / 60, minutes % 60);
  currentCashText->Text = amount;
  loadingBar->Value = IncomeUtility::GetRechargeProgress(mapName);
}

void IdleIncomePanelElement::OnCollected(OnCollectIdleIncome& event) {
  if (event.MapName == mapName) UpdateUi();
}

// ---- it is collected

void IdleIncomePanelElement::OnClickClaimButton() {
  IncomeUtility::ClaimIdleIncome(mapName, "mainMenu", kLogSource, false);
  UpdateUi();
}

void IdleIncomePanelElement::OnClickRvClaimButton() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  if (AdsManager::Instance().TakesTicket()) {
    Localytics::Log_LTVExpense(IAPLoggingState::Attempt, "coin", "store_income", CurrencyType::RvTicket, 1,
                               kLogSource);
  }
  LogDouble(IAPLoggingState::Attempt, IncomeUtility::GetDoubleIncome(mapName));
  const float shownTime = BasePopup::SecondsShown();
  Localytics::Log_InteractWithPopUp("confirm", kLogSource, "collect_double_income", "overworld", 0, shownTime,
                                    "none");
  BasePopup::SetAllInteractable(false);
  AdsManager::Instance().ShowRewardedVideoAd(kLogSource, "coin", "store_income",
                                             {this, [this](bool isEarned) { OnVideoEnded(isEarned); }});
}

// What it holds now counts: somebody may have emptied it while the video ran.
void IdleIncomePanelElement::OnVideoEnded(bool isEarned) {
  BasePopup::SetAllInteractable(true);
  const int reward = IncomeUtility::GetDoubleIncome(mapName);
  if (!isEarned) {
    return LogDouble(IAPLoggingState::Fail, reward, AdsManager::Instance().ErrorLogString());
  }
  if (reward <= 0) return;
  EventCenter::PostEvent<OnClaimCashEvent>();
  LogDouble(IAPLoggingState::Success, reward);
  IncomeUtility::Collect(mapName, reward);
}

}  // namespace game
