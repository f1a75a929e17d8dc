#include "game/wallet/GemPurchaseButton.h"

#include "engine/base/Text.h"
#include "framework/EventCenter.h"
#include "game/wallet/Wallet.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

const engine::Registered<GemPurchaseButton> registeredGemPurchaseButton;

}  // namespace

engine::FieldList<GemPurchaseButton> GemPurchaseButton::Fields() {
  return engine::Fields<&GemPurchaseButton::currency, &GemPurchaseButton::button, &GemPurchaseButton::text>();
}

void GemPurchaseButton::SetPrice(int price) {
  price_ = price;
  text->Text = engine::Format("{0:N0}", price);
  Refresh();
}

void GemPurchaseButton::OnEnabled() {
  framework::EventCenter::RegisterEvent<OnCurrencyUpdated, &GemPurchaseButton::OnCurrencyChanged>(this);
  Refresh();
}

void GemPurchaseButton::OnDisabled() {
  framework::EventCenter::UnregisterEvent<OnCurrencyUpdated, &GemPurchaseButton::OnCurrencyChanged>(this);
}

void GemPurchaseButton::Refresh() {
  button->Interactable = Wallet::Of(currency).Has(price_);
}

}  // namespace game
