#include "game/ads/RvButtonGroup.h"

#include "game/ads/AdsManager.h"
#include "game/growth/RvBoosterConfigTable.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

const engine::Registered<RvButtonGroup> registeredRvButtonGroup;

}  // namespace

engine::FieldList<RvButtonGroup> RvButtonGroup::Fields() {
  return engine::Fields<&RvButtonGroup::skipItOrGemButton, &RvButtonGroup::rvButton,
                        &RvButtonGroup::gemButton, &RvButtonGroup::canvasGroup>();
}
engine::HandlerList RvButtonGroup::Handlers() {
  return engine::Handlers<&RvButtonGroup::PayByVideo, &RvButtonGroup::PayByTicket,
                          &RvButtonGroup::PayByGems>();
}

// The group alone would leave them in their colours.
void RvButtonGroup::SetInteractable(bool isInteractable) {
  canvasGroup->Interactable = isInteractable;
  rvButton->SetInteractable(isInteractable);
  skipItOrGemButton->SetInteractable(isInteractable);
}

void RvButtonGroup::SetEnable(bool isEnable) {
  skipItOrGemButton->SetButtonEnable(isEnable);
  rvButton->SetEnable(isEnable);
}

// A video that isn't there yet leaves a grey button: were it hidden, the next one would come below the
// finger.
void RvButtonGroup::OnEnabled() {
  const bool areTicketsSeparate = EnableFeatureTable::EnableRvOrSkipitOpportunities();
  const bool isTicketTaken = Wallet::Of(CurrencyType::RvTicket).Has(1) || !gemButton;
  rvButton->Owner().SetActive(!AdsManager::Instance().RvToggleOffOrLED() ||
                              (!areTicketsSeparate && isTicketTaken));
  skipItOrGemButton->Owner().SetActive(areTicketsSeparate);
  if (gemButton) gemButton->Owner().SetActive(!areTicketsSeparate);
  ShowPrice(ownPrice_.value_or(RvBoosterConfigTable::BoostCost()));
}

void RvButtonGroup::SetGemPrice(int price) {
  ownPrice_ = price;
  ShowPrice(price);
}

void RvButtonGroup::ShowPrice(int price) {
  shownPrice_ = price;
  skipItOrGemButton->SetPrice(price);
  if (gemButton) gemButton->SetPrice(price);
}

}  // namespace game
