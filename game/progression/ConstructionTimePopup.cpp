#include "game/progression/ConstructionTimePopup.h"

#include "framework/EventCenter.h"
#include "game/ads/AdsManager.h"
#include "game/popups/PopupEvents.h"
#include "game/progression/ConstructingNode.h"
#include "game/progression/ProgressionEvents.h"
#include "game/services/Localytics.h"
#include "game/texts/Wording.h"
#include "game/wallet/Purchase.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<ConstructionTimePopup> registeredConstructionTimePopup;

constexpr const char* kLogSource = "constrction_timmer_popup";
constexpr int kMinutesPerVideo = 3;

}  // namespace

engine::FieldList<ConstructionTimePopup> ConstructionTimePopup::Fields() {
  using P = ConstructionTimePopup;
  return BaseFunctionPopup::Fields() +
         engine::Fields<&P::TimerTMPText, &P::loadingBar, &P::skipTimmerGemAmountText, &P::GemSkipButton,
                        &P::RvSkipButton, &P::noGemsText>();
}

engine::HandlerList ConstructionTimePopup::Handlers() {
  return BaseFunctionPopup::Handlers() + engine::Handlers<&ConstructionTimePopup::OnClickCompleteConstruction,
                                                          &ConstructionTimePopup::OnClickRvSkipTime>();
}

void ConstructionTimePopup::ShowPopUp(ConstructingNode& site) {
  parentNode = &site;
  EventCenter::RegisterEvent<OnContructionNodeEndEvent, &ConstructionTimePopup::OnContructionEnd>(this);
  ShowPopUp({}, {});
  StartTask(Refresh());
}

engine::FrameTask ConstructionTimePopup::Refresh() {
  for (; parentNode; co_await engine::RealSeconds(1)) UpdateCanvas();
}

void ConstructionTimePopup::UpdateCanvas() {
  const int price = parentNode->SkipTimerGemAmount();
  TimerTMPText->Text = parentNode->ConstructingTimeSpan().Format("hh\\:mm\\:ss");
  loadingBar->Value = 1 - parentNode->GetConstructingProgress();
  Wording::Put(*skipTimmerGemAmountText, "FinishConstruction", price < 0 ? "" : std::to_string(price));
  const bool canPay = Wallet::Of(CurrencyType::Gem).Has(price);
  GemSkipButton->Interactable = price >= 0 && canPay;
  RvSkipButton->SetInteractable(parentNode->IsEndKnown());
  noGemsText->SetActive(!canPay);
}

// The site closes this popup as it ends.
void ConstructionTimePopup::OnContructionEnd(OnContructionNodeEndEvent& event) {
  if (!parentNode || event.NodeKey != parentNode->Key()) return;
  parentNode = {};
  EventCenter::PostEvent<OnRemodelCompleteEvent>();
  OnClickCloseButton();
}

void ConstructionTimePopup::Log(const std::string& choice) const {
  const float shownTime = SecondsShown();
  Localytics::Log_InteractWithPopUp("confirm", kLogSource, choice, "overworld", 0, shownTime, "none");
}

void ConstructionTimePopup::OnClickCompleteConstruction() {
  if (!parentNode || !parentNode->IsEndKnown()) return;
  Log("complete_building");
  const int price = parentNode->SkipTimerGemAmount();
  const auto log = [price](IAPLoggingState state, const std::string& error) {
    Localytics::Log_LTVExpense(state, RewardType::Gem, "skip_all_time", price, kLogSource, error);
  };
  const Purchase end{.Currency = CurrencyType::Gem, .Price = price, .Log = log, .Grant = [site = parentNode] {
                       site->EndTimmerEvent();
                     }};
  if (end.TryBuy()) return EventCenter::PostEvent<OnClaimCashEvent>();
  UpdateCanvas();
}

void ConstructionTimePopup::OnClickRvSkipTime() {
  EventCenter::PostEvent<OnUIInteractEvent>();
  if (AdsManager::Instance().TakesTicket()) {
    Localytics::Log_LTVExpense(IAPLoggingState::Attempt, RewardType::RvTicket, "skip_3_min", 1, kLogSource);
  }
  Log("skip_3_min");
  const auto finish = [this](bool isEarned) {
    SetAllInteractable(true);
    if (!isEarned || !parentNode) return;
    EventCenter::PostEvent<OnClaimCashEvent>();
    parentNode->ShortenConstructingTime(kMinutesPerVideo);
    if (parentNode) UpdateCanvas();
  };
  AdsManager::Instance().ShowRewardedVideoAd("Skip_StoreBuilding_Time", "skip_time", "skip_3_min",
                                             {this, finish});
}

}  // namespace game
