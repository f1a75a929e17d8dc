/*
 * Runs the popup in which a player takes the day's gift, and decides when the game offers it
 * unasked. Both the free button and the paying group end in Claim, which builds an RvPurchase
 * whose Grant calls ComebackGifts::Take; the callback then celebrates the day's cell and swaps the
 * claim buttons for the close buttons. At arrival, IsRewardDue checks the conditions and
 * ShowReward stamps the date, opens the popup and waits until it is closed.
 */
#include "game/comeback/ComebackRewardPopup.h"

#include "engine/net/Reachability.h"
#include "framework/EventCenter.h"
#include "framework/GlobalContext.h"
#include "framework/ServerTimeHelper.h"
#include "game/comeback/ComebackEvents.h"
#include "game/comeback/ComebackGifts.h"
#include "game/comeback/ComebackProperties.h"
#include "game/comeback/ComebackReward.h"
#include "game/popups/UIManager.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/stage/Offers.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/PopUpType.h"
#include "game/wallet/CurrencyUIController.h"

namespace game {
namespace {

namespace Saved = PlayerPrefsProperties;

const engine::Registered<ComebackRewardPopup> registeredComebackRewardPopup;

}  // namespace

engine::FieldList<ComebackRewardPopup> ComebackRewardPopup::Fields() {
  using Popup = ComebackRewardPopup;
  return BaseFunctionPopup::Fields() + engine::Fields<&Popup::comebackRewards, &Popup::buttonGroup,
                                                      &Popup::rvButtonGroup, &Popup::closeButtons>();
}
engine::HandlerList ComebackRewardPopup::Handlers() {
  return BaseFunctionPopup::Handlers() + engine::Handlers<&ComebackRewardPopup::OnClickClaimButton>();
}

void ComebackRewardPopup::OnCreated() {
  BaseFunctionPopup::OnCreated();
  rvButtonGroup->OnChosen() += engine::Callback<RvPayment>::To<&ComebackRewardPopup::Claim>(this);
}

void ComebackRewardPopup::OnEnabled() {
  BaseFunctionPopup::OnEnabled();
  if (auto* bars = CurrencyUIController::Instance()) bars->ShowUI(CurrencyUIController::mainGameUIs, false);
  SetButtons(true);
}

void ComebackRewardPopup::OnDisabled() {
  BaseFunctionPopup::OnDisabled();
  if (auto* bars = CurrencyUIController::Instance()) bars->ResetCurrentUIs();
}

// Claim buttons and close buttons are never shown together: true shows the first, false the
// second.
void ComebackRewardPopup::SetButtons(bool isShown) {
  buttonGroup->SetActive(isShown);
  for (const auto& button : closeButtons) button->SetActive(!isShown);
}

void ComebackRewardPopup::Claim(RvPayment payment) {
  // isPaying_ stops a second tap while a purchase is still running, isClaimed one after the gift
  // has been taken.
  if (isClaimed || isPaying_) return;
  isPaying_ = true;
  // Read before buying, because Take moves Today() on. The callback uses it as an index, so
  // comebackRewards needs a cell for each day, in order.
  const int day = ComebackGifts::Today();
  const bool isDouble = payment != RvPayment::Free;
  const Income gift = ComebackGifts::Of(day, isDouble);
  const std::string name = "comeback_reward";
  const RvPurchase purchase{.Source = gift.Source,
                            .ItemType = name,
                            .ItemId = payment == RvPayment::Video ? "comebackreward" : name,
                            .Ticket = RvPurchase::LoggedTicket{gift.Source, name, name},
                            .Log =
                                [gift](IAPLoggingState state, const std::string& error) {
                                  if (state != IAPLoggingState::Success) gift.Tell(state, error);
                                },
                            .Grant = [isDouble] { ComebackGifts::Take(isDouble); }};
  purchase.Buy(payment, {this, [this, day](bool isTaken) {
                           isPaying_ = false;
                           // The claim buttons are still there and isPaying_ is false again, so he
                           // may choose once more.
                           if (!isTaken) return;
                           isClaimed = true;
                           LogChoice("claim", "none", "decision");
                           comebackRewards[static_cast<size_t>(day)]->Celebrate();
                           SetButtons(false);
                           framework::EventCenter::PostEvent<OnComebackRewardRevealedEvent>();
                         }});
}

void ComebackRewardPopup::OnClickCloseButton() {
  if (isClaimed) BaseFunctionPopup::OnClickCloseButton();
}

// ---- when the game offers it by itself

namespace {

// More than a question: on a new date it also clears the mark of the received gift. The early
// return stands before that, so without a synced server time the saved mark is left alone.
bool IsRewardDue() {
  const auto& clock = framework::ServerTimeHelper::Instance();
  const bool isConnected = engine::IsOnline();
  if (!EnableFeatureTable::EnableComebackReward() || !isConnected || !clock.IsServerTimeSynced())
    return false;
  // Also one to come, by a clock that was ahead.
  if (Saved::LastReceiveComebackRewardDate() != clock.ServerDateTime().Date()) {
    Saved::ReceivedComebackReward.Set(false);
  }
  return !framework::GlobalContext::IsFirstLaunch() && framework::GlobalContext::IsAppLaunched() &&
         Saved::CurrentTutorialGuide() == TutorialGuideStep::Finished && !Saved::ReceivedComebackReward();
}
engine::FrameTask ShowReward() {
  // Stamped before the popup opens, so that later checks on the same date don't clear
  // ReceivedComebackReward again. The stamp alone doesn't end the offer for the day; that mark
  // does.
  Saved::LastReceiveComebackRewardDate.Set(framework::ServerTimeHelper::Instance().ServerDateTime().Date());
  BasePopup::StampClickOpenTime();
  UIManager::Instance()->OpenPopUp(PopUpType::ComebackReward);
  co_await BasePopup::UntilClosed(PopUpType::ComebackReward);
}
const Offer rewardAtArrival{OfferMoment::Arrival, 20, &IsRewardDue, &ShowReward};

}  // namespace

}  // namespace game
