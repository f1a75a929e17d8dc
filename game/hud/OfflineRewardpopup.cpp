#include "game/hud/OfflineRewardpopup.h"

#include "engine/base/PerRun.h"
#include "engine/base/Text.h"
#include "engine/ui/Group.h"
#include "framework/EventCenter.h"
#include "game/ads/AdsManager.h"
#include "game/growth/CashReward.h"
#include "game/growth/GrowthEvents.h"
#include "game/hud/Settings.h"
#include "game/popups/PopupAnimationController.h"
#include "game/popups/PopupEvents.h"
#include "game/popups/UIManager.h"
#include "game/progression/IncomeUtility.h"
#include "game/save/PlayerPrefsProperties.h"
#include "game/services/Localytics.h"
#include "game/shop/StoreInstantMoneyTable.h"
#include "game/stage/Offers.h"
#include "game/stage/StageEvents.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"
#include "game/terms/PopUpType.h"
#include "game/wallet/Purchase.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<OfflineRewardpopup> registeredOfflineRewardpopup;
engine::PerRun<bool> isGreeted;  // since he came, or he has collected it himself
void ComeBack() {
  *isGreeted = false;
}
const framework::Hears<OnNonAdMultiTaskInEvent, &ComeBack> hearsOfReturn;
void Notice(OnCollectIdleIncome& event) {
  if (event.MapName == PlayerPrefsProperties::CurrentMap()) *isGreeted = true;
}
const framework::Hears<OnCollectIdleIncome, &Notice> hearsOfIncome;

void LogExpense(IAPLoggingState state, RewardType paid, int price, const std::string& error = {}) {
  Localytics::Log_LTVExpense(state, paid, "claim_double", price, "offline_reward_popup", error);
}

void SetLayerVisible(const engine::Ref<engine::SceneObject>& layer, bool isVisible) {
  if (auto* group = layer->Find<engine::Group>()) group->Alpha = isVisible ? 1 : 0;
}

}  // namespace

engine::FieldList<OfflineRewardpopup> OfflineRewardpopup::Fields() {
  using P = OfflineRewardpopup;
  return BaseFunctionPopup::Fields() + engine::Fields<&P::rewardAmountText, &P::rvButtonGroup>();
}

void OfflineRewardpopup::OnCreated() {
  BaseFunctionPopup::OnCreated();
  currMap = PlayerPrefsProperties::CurrentMap();
  rewardAmountText->Text = engine::Format("{0:N0}", IncomeUtility::GetCurrIncome(currMap));
  rvButtonGroup->SetGemPrice(GameConfigTable::GemNeededDoubleOfflineReward());
  rvButtonGroup->OnChosen() += engine::Callback<RvPayment>::To<&OfflineRewardpopup::ClaimDouble>(this);
}

// Gems are offered only for as much as the shop would give for them.
void OfflineRewardpopup::OnStart() {
  const int price = GameConfigTable::GemNeededDoubleOfflineReward();
  const auto& sold = StoreInstantMoneyTable::Instance().DataList();
  const bool isWorthIt =
      sold.empty() || int64_t{IncomeUtility::GetCurrIncome(currMap)} * sold.front()->gems >=
                          int64_t{price} * CashReward::Worth(sold.front()->amount);
  if (!rvButtonGroup->gemButton || isWorthIt) return;
  rvButtonGroup->gemButton->Owner().SetActive(false);
  rvButtonGroup->gemButton = {};
}

// ---- what the player chooses

void OfflineRewardpopup::GiveIncome(bool isDouble) {
  isClaimed = true;
  IncomeUtility::ClaimIdleIncome(currMap, "mainmenu", "offline_reward_popup", isDouble);
}

void OfflineRewardpopup::Claim() {
  if (isClaimed) return;
  GiveIncome(false);
  OnClickCloseButton();
}

void OfflineRewardpopup::ClaimDouble(RvPayment payment) {
  const bool isForGems = payment == RvPayment::Gem;
  isForGems ? EventCenter::PostEvent<OnMenuSpendGemsEvent>() : EventCenter::PostEvent<OnUIInteractEvent>();
  // Nobody pays for the double of nothing.
  if (isClaimed || IncomeUtility::GetCurrIncome(currMap) <= 0) return;
  const float shownTime = SecondsShown();
  Localytics::Log_InteractWithPopUp("confirm", "offline_reward_popup", "claim_double", "overworld", 0,
                                    shownTime, "none");
  if (payment == RvPayment::Video) return DoubleForVideo();
  const RewardType paid = isForGems ? RewardType::Gem : RewardType::RvTicket;
  const Purchase twice{
      .Currency = isForGems ? CurrencyType::Gem : CurrencyType::RvTicket,
      .Price = payment.Price,
      .Log = [=](IAPLoggingState state,
                 const std::string& error) { LogExpense(state, paid, payment.Price, error); },
      .Grant = [this] { GiveIncome(true); }};
  if (twice.TryBuy()) OnClickCloseButton();
}

void OfflineRewardpopup::DoubleForVideo() {
  if (AdsManager::Instance().TakesTicket(VideoButton::AmongOthers)) {
    LogExpense(IAPLoggingState::Attempt, RewardType::RvTicket, 1);
  }
  const auto& buttons = animationController->canvasGroup;
  buttons->Interactable = false;
  const auto claim = [this, buttons](bool isEarned) {
    buttons->Interactable = true;
    if (!isEarned) return;
    GiveIncome(true);
    OnClickCloseButton();
  };
  AdsManager::Instance().ShowRewardedVideoAd("double_offline_reward", "reward_double", "claim_double",
                                             {this, claim}, VideoButton::AmongOthers);
}

// ---- how the game opens it

void UIManager::OpenOfflineRewardPopup(bool /*isLogin*/) {
  const auto setOthersVisible = [this](bool isVisible) {
    BackButton(isVisible)();
    SetLayerVisible(popupLayer, isVisible);
    SetLayerVisible(carDeliveryUiLayer, isVisible);
  };
  const Callback onShow(this, [setOthersVisible] { setOthersVisible(false); });
  const Callback onClose(this, [setOthersVisible] { setOthersVisible(true); });
  Fetch<BasePopup>(
      PopUpType::OfflineReward, onClose, [=](BasePopup& popup) { popup.ShowPopUp(onShow, onClose); },
      offlineRewardUiLayer.Get());
}

// ---- when the game offers it by itself

namespace {

// Once for each time that he was away.
bool IsDue() {
  return !*isGreeted && EnableFeatureTable::EnableOfflineReward() && IncomeUtility::WasAwayLongEnough() &&
         IncomeUtility::GetCurrIncome(PlayerPrefsProperties::CurrentMap()) > 0;
}
engine::FrameTask ShowReward() {
  *isGreeted = true;
  UIManager::Instance()->OpenOfflineRewardPopup(true);
  co_await BasePopup::UntilClosed(PopUpType::OfflineReward);
}
const Offer rewardAtArrival{OfferMoment::Arrival, 30, &IsDue, &ShowReward};

bool IsDueAtReturn() {
  return IsDue() && !Settings::isUsingParlivo();
}
const Offer rewardAtReturn{OfferMoment::Return, 10, &IsDueAtReturn, &ShowReward};

}  // namespace

}  // namespace game
