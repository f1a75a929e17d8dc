#include "game/ads/SkipItOrGemButton.h"

#include "framework/EventCenter.h"
#include "game/wallet/Wallet.h"
#include "game/wallet/WalletEvents.h"

namespace game {
namespace {

const engine::Registered<SkipItOrGemButton> registeredSkipItOrGemButton;

}  // namespace

engine::FieldList<SkipItOrGemButton> SkipItOrGemButton::Fields() {
  return engine::Fields<&SkipItOrGemButton::skipitIcon, &SkipItOrGemButton::gemIcon,
                        &SkipItOrGemButton::targetButton, &SkipItOrGemButton::valueText,
                        &SkipItOrGemButton::skipitButtonEvent, &SkipItOrGemButton::gemButtonEvent>();
}

void SkipItOrGemButton::OnCreated() {
  targetButton->OnClick() += engine::Callback<>::To<&SkipItOrGemButton::OnClickButton>(this);
  framework::EventCenter::RegisterEvent<OnCurrencyUpdated, &SkipItOrGemButton::OnCurrencyChanged>(this);
}

void SkipItOrGemButton::OnEnabled() {
  CheckInteractable();
}

void SkipItOrGemButton::SetPrice(int price) {
  price_ = price;
  CheckInteractable();
}

void SkipItOrGemButton::SetInteractable(bool isInteractable) {
  IsInteractable = isInteractable;
  CheckInteractable();
}

void SkipItOrGemButton::SetButtonEnable(bool isEnable) {
  IsEnable = isEnable;
  targetButton->Interactable = IsInteractable && isEnable;
  CheckInteractable();
}

void SkipItOrGemButton::CheckInteractable() {
  if (!IsEnable) return;
  const bool hasTicket = Wallet::Of(CurrencyType::RvTicket).Has(1);
  const bool hasGems = Wallet::Of(CurrencyType::Gem).Has(price_);
  isPaidWithGems_ = !hasTicket && hasGems;
  skipitIcon->SetActive(!isPaidWithGems_);
  gemIcon->SetActive(isPaidWithGems_);
  valueText->Text = std::to_string(isPaidWithGems_ ? price_ : 1);
  targetButton->Interactable = (hasTicket || hasGems) && IsInteractable;
}

void SkipItOrGemButton::OnCurrencyChanged(OnCurrencyUpdated& event) {
  const bool isMeant = event.type == CurrencyType::RvTicket || event.type == CurrencyType::Gem;
  if (isMeant && Owner().IsActive()) CheckInteractable();
}

void SkipItOrGemButton::OnClickButton() {
  engine::Action::RunAll(isPaidWithGems_ ? gemButtonEvent : skipitButtonEvent);
}

}  // namespace game
