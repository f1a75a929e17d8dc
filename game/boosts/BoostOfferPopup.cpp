#include "game/boosts/BoostOfferPopup.h"

#include "game/ads/AdsManager.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/services/Localytics.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

constexpr double kSecondsBetweenChecks = 0.5;

}  // namespace

engine::FieldList<BoostOfferPopup> BoostOfferPopup::Fields() {
  return BaseFunctionPopup::Fields() + engine::Fields<&BoostOfferPopup::rvButton, &BoostOfferPopup::gemButton,
                                                      &BoostOfferPopup::skipItOrGemButton>();
}
engine::HandlerList BoostOfferPopup::Handlers() {
  return BaseFunctionPopup::Handlers() +
         engine::Handlers<&BoostOfferPopup::OnClickRvButton, &BoostOfferPopup::OnClickSkipitButton,
                          &BoostOfferPopup::OnClickGemButton>();
}

void BoostOfferPopup::OnCreated() {
  BaseFunctionPopup::OnCreated();
  const bool isGroup = EnableFeatureTable::EnableRvOrSkipitOpportunities();
  skipItOrGemButton->Owner().SetActive(isGroup);
  gemButton->Owner().SetActive(!isGroup);
  gemButton->SetPrice(RvBoosterConfigTable::BoostCost());
}

void BoostOfferPopup::OnEnabled() {
  BaseFunctionPopup::OnEnabled();
  StartTask(Watch());
}

// A video may come while the popup is open.
engine::FrameTask BoostOfferPopup::Watch() {
  for (;; co_await engine::RealSeconds(kSecondsBetweenChecks)) UpdateButtons();
}

void BoostOfferPopup::UpdateButtons() {
  const bool hasButton = EnableFeatureTable::EnableRvOrSkipitOpportunities()
                             ? !WeakDevice::Is()
                             : AdsManager::Instance().HasVideoOrTicket();
  rvButton->SetActive(hasButton);
}

void BoostOfferPopup::OnClickCloseButton() {
  if (!isPaying_) BaseFunctionPopup::OnClickCloseButton();
}

void BoostOfferPopup::Pay(RvPayment payment) {
  if (std::exchange(isPaying_, true)) return;
  const float shown = SecondsShown();
  Localytics::Log_InteractWithPopUp("confirm", ConfirmedName(), Choice(), "mainmenu", 0, shown, "none");
  SetAllInteractable(false);
  Offer().Buy(payment, {this, [this, payment](bool isBought) {
                          isPaying_ = false;
                          SetAllInteractable(true);
                          if (!isBought) return;
                          if (payment != RvPayment::Video) LogSale(payment == RvPayment::Ticket);
                          OnClickCloseButton();
                        }});
}

void BoostOfferPopup::LogSale(bool isForTicket) const {
  const RvPurchase offer = Offer();
  const int price = RvBoosterConfigTable::BoostCost();
  Localytics::Log_SoftCurrencyPurchase(offer.ItemType, offer.ItemId, price, offer.Source,
                                       isForTicket ? 0 : -price, 0, isForTicket ? -1 : 0, 0);
}

}  // namespace game
