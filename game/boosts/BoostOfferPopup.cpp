/*
 * Carries the player's choice of payment from the button group to the purchase and back. Pay locks
 * the popup and hands the offer of the derived class to Buy; the answer unlocks it and, if he got
 * the boost, logs the sale and closes.
 */
#include "game/boosts/BoostOfferPopup.h"

#include "game/growth/RvBoosterConfigTable.h"
#include "game/services/Localytics.h"
#include "game/stage/Offers.h"
#include "game/wallet/CurrencyUIController.h"

namespace game {

engine::FieldList<BoostOfferPopup> BoostOfferPopup::Fields() {
  return BaseFunctionPopup::Fields() + engine::Fields<&BoostOfferPopup::rvButtonGroup>();
}

void BoostOfferPopup::OnCreated() {
  BaseFunctionPopup::OnCreated();
  rvButtonGroup->OnChosen() += engine::Callback<RvPayment>::To<&BoostOfferPopup::Pay>(this);
}

// The store of an event shows neither gems nor the town's money.
void BoostOfferPopup::OnEnabled() {
  BaseFunctionPopup::OnEnabled();
  if (auto* bars = CurrencyUIController::Instance()) bars->ShowUI(CurrencyUIController::mainGameUIs, false);
}

// He may have stumbled into it: the next box isn't to open as soon as this one is closed.
void BoostOfferPopup::OnDisabled() {
  BaseFunctionPopup::OnDisabled();
  Offers::LeaveInPeace();
  if (auto* bars = CurrencyUIController::Instance()) bars->ResetCurrentUIsOnceSeen();
}

void BoostOfferPopup::OnClickCloseButton() {
  // Stays open while a purchase is running, since its answer comes back to this popup.
  if (!isPaying_) BaseFunctionPopup::OnClickCloseButton();
}

void BoostOfferPopup::Pay(RvPayment payment) {
  // Sets the flag and reads its old value in one go, so a second press during a purchase does
  // nothing.
  if (std::exchange(isPaying_, true)) return;
  const float shown = SecondsShown();
  // Logged before the outcome is known, so failed attempts count too.
  Localytics::Log_InteractWithPopUp("confirm", ConfirmedName(), Choice(), "mainmenu", 0, shown, "none");
  SetAllInteractable(false);
  Offer().Buy(payment, {this, [this, payment](bool isBought) {
                          // Has to be cleared before OnClickCloseButton below, which would
                          // otherwise ignore the call.
                          isPaying_ = false;
                          SetAllInteractable(true);
                          if (!isBought) return;
                          if (payment != RvPayment::Video) LogSale(payment);
                          OnClickCloseButton();
                        }});
}

// The value is a positive price, the changes are negative: 30 gems give 30, -30 and 0, while a
// ticket gives BoostCost, 0 and -1.
void BoostOfferPopup::LogSale(RvPayment payment) const {
  const RvPurchase offer = Offer();
  const bool isForTicket = payment == RvPayment::Ticket;
  const int value = isForTicket ? RvBoosterConfigTable::BoostCost() : payment.Price;
  Localytics::Log_SoftCurrencyPurchase(offer.ItemType, offer.ItemId, value, offer.Source,
                                       isForTicket ? 0 : -payment.Price, 0, isForTicket ? -1 : 0, 0);
}

}  // namespace game
