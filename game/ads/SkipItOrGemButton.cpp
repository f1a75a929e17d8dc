#include "game/ads/SkipItOrGemButton.h"

#include "framework/EventCenter.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/save/SaveDataManager.h"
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

void SkipItOrGemButton::SetInteractable(bool isInteractable) {
  IsInteractable = isInteractable;
  CheckInteractable();
}

void SkipItOrGemButton::SetButtonEnable(bool isEnable) {
  IsEnable = isEnable;
  targetButton->Interactable = IsInteractable && isEnable;
  CheckInteractable();
}

void SkipItOrGemButton::CheckInteractable(std::optional<int> targetSkipit, std::optional<int> targetGem) {
  if (!IsEnable) return;
  const SaveDataManager& player = SaveDataManager::Instance();
  const int cost = RvBoosterConfigTable::BoostCost();
  const bool hasTicket = targetSkipit.value_or(player.CurrentRvTicket()) > 0;
  const bool hasGems = targetGem.value_or(player.CurrentGem()) >= cost;
  isPaidWithGems_ = !hasTicket && hasGems;
  skipitIcon->SetActive(!isPaidWithGems_);
  gemIcon->SetActive(isPaidWithGems_);
  valueText->Text = std::to_string(isPaidWithGems_ ? cost : 1);
  targetButton->Interactable = (hasTicket || hasGems) && IsInteractable;
}

void SkipItOrGemButton::OnCurrencyChanged(OnCurrencyUpdated& event) {
  if (!Owner().IsActive()) return;
  if (event.type == CurrencyType::Gem) CheckInteractable({}, event.targetAmount);
  if (event.type == CurrencyType::RvTicket) CheckInteractable(event.targetAmount, {});
}

void SkipItOrGemButton::OnClickButton() {
  engine::Action::RunAll(isPaidWithGems_ ? gemButtonEvent : skipitButtonEvent);
}

}  // namespace game
