#include "game/hud/PurchaseFeedback.h"

#include "framework/EventCenter.h"
#include "game/ads/AdProperties.h"
#include "game/popups/UIManager.h"
#include "game/shop/IAPManager.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/MessageType.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/wallet/CurrencyFlyIns.h"

namespace game {
namespace {

using engine::Callback;
using framework::EventCenter;

const engine::Registered<PurchaseFeedback> registeredPurchaseFeedback;

void Thank(IapState state, bool isRedeemCredit, MessageType message, Callback<> onClose = {}) {
  if (state != IapState::Completed || isRedeemCredit) return;
  std::string thanks = LocalizationHelperBase::GetText("BuyIapSuccess");
  const IAPManager* purchases = IAPManager::Instance();
  if (purchases && !purchases->ThankedFor().empty()) thanks += "\n" + purchases->ThankedFor();
  // Videos for rewards go with the others, and a switch in the settings brings them back.
  const bool endsAds =
      message == MessageType::BuyNoAdsSuccess || message == MessageType::BuyStarterPackSuccess;
  if (endsAds && !PlayerPrefsProperties::EnableRvAd()) {
    thanks += "\n" + LocalizationHelperBase::GetText("RewardVideos") + ": " +
              LocalizationHelperBase::GetText("OFF");
  }
  UIManager::Instance()->OpenCommonPopup(thanks, message, {}, std::move(onClose));
}

template <class Event>
void Celebrate() {
  if (EnableFeatureTable::EnableNonLEDIapAnim()) {
    EventCenter::PostEvent<Event>();
  } else if (auto* flyIns = CurrencyFlyIns::Instance()) {
    flyIns->PlayIAPAllCurrencyAnim();
  }
}

void CelebrateBattlePass() {
  if (EnableFeatureTable::EnableNonLEDIapAnim()) EventCenter::PostEvent<OnPlayBattlePassPremiumAnim>();
}

}  // namespace

void PurchaseFeedback::OnCreated() {
  EventCenter::RegisterEvent<OnBuyNoAdsEvent, &PurchaseFeedback::OnBuyNoAds>(this);
  EventCenter::RegisterEvent<OnBuyStarterPackEvent, &PurchaseFeedback::OnBuyStarterPack>(this);
  EventCenter::RegisterEvent<OnBuyResourcePackEvent, &PurchaseFeedback::OnBuyResourcePack>(this);
  EventCenter::RegisterEvent<OnBuyBattlePassEvent, &PurchaseFeedback::OnBuyBattlePass>(this);
  EventCenter::RegisterEvent<OnBuyRvTicketsEvent, &PurchaseFeedback::OnBuyRvTickets>(this);
  EventCenter::RegisterEvent<OnBuyGemsEvent, &PurchaseFeedback::OnBuyGems>(this);
  EventCenter::RegisterEvent<OnBuyEnergyEvent, &PurchaseFeedback::OnBuyEnergy>(this);
  EventCenter::RegisterEvent<OnBuyLiveEventEmployeeHatEvent, &PurchaseFeedback::OnBuyLiveEventEmployeeHat>(
      this);
}

void PurchaseFeedback::OnBuyNoAds(OnBuyNoAdsEvent& event) {
  Thank(event.iapState, event.isRedeemCredit, MessageType::BuyNoAdsSuccess,
        Callback<>::To<&Celebrate<OnPlayNoAdsAnim>>());
}

void PurchaseFeedback::OnBuyStarterPack(OnBuyStarterPackEvent& event) {
  Thank(event.iapState, event.isRedeemCredit, MessageType::BuyStarterPackSuccess,
        Callback<>::To<&Celebrate<OnPlayStarterPackAnim>>());
}

void PurchaseFeedback::OnBuyResourcePack(OnBuyResourcePackEvent& event) {
  Thank(event.iapState, event.isRedeemCredit, MessageType::BuyResourcePackSuccess,
        Callback<>::To<&Celebrate<OnPlayResourcePackAnim>>());
}

void PurchaseFeedback::OnBuyBattlePass(OnBuyBattlePassEvent& event) {
  const auto celebrate = Callback<>::To<&CelebrateBattlePass>();
  Thank(event.iapState, event.isRedeemCredit, MessageType::BuyBattlePassSuccess, celebrate);
  if (event.iapState != IapState::Restored || event.isRedeemCredit) return;
  UIManager::Instance()->OpenCommonPopup(LocalizationHelperBase::GetText("RestoreSucceed"),
                                         MessageType::RestoreSucceed, {}, celebrate);
}

void PurchaseFeedback::OnBuyRvTickets(OnBuyRvTicketsEvent& event) {
  Thank(event.IapState, event.IsRedeemCredit, MessageType::BuyRvTicketSuccess);
}
void PurchaseFeedback::OnBuyGems(OnBuyGemsEvent& event) {
  Thank(event.iapState, event.isRedeemCredit, MessageType::BuyGemSuccess);
}
void PurchaseFeedback::OnBuyEnergy(OnBuyEnergyEvent& event) {
  Thank(event.iapState, event.isRedeemCredit, MessageType::BuyEnergySuccess);
}
void PurchaseFeedback::OnBuyLiveEventEmployeeHat(OnBuyLiveEventEmployeeHatEvent& event) {
  Thank(event.iapState, event.isRedeemCredit, MessageType::BuyLiveEventEmployeeHatSuccess);
}

}  // namespace game
