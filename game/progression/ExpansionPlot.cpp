/*
 * Adapts the general plot to an enlargement of the store: its own heading, gems with the purchase
 * and a count of expansions. The base class drives the purchase and calls these overrides; gems
 * and count are left out in live event levels.
 */
#include "game/progression/ExpansionPlot.h"

#include "framework/EventCenter.h"
#include "game/progression/ProgressionEvents.h"
#include "game/stage/SceneLoader.h"
#include "game/store/building/MartExpansionManager.h"
#include "game/texts/LocalizationHelperBase.h"
#include "game/wallet/Wallet.h"

namespace game {
namespace {

const engine::Registered<ExpansionPlot> registeredExpansionPlot;

constexpr int kGems = 3;

}  // namespace

engine::FieldList<ExpansionPlot> ExpansionPlot::Fields() {
  return UnlockPlot::Fields() + engine::Fields<&ExpansionPlot::expandStoreText>();
}

std::string ExpansionPlot::DisplayName() const {
  // Without a config, or without a text for its item name, the general expansion text is used.
  const bool hasOwnName = MapConfigData && LocalizationHelperBase::HasText(MapConfigData->ItemName);
  return LocalizationHelperBase::GetText(hasOwnName ? MapConfigData->ItemName : "MartExpansion");
}

void ExpansionPlot::UpdateHeaderText() {
  if (expandStoreText) expandStoreText->Text = DisplayName();
}

// It is worth celebrating, and something that can be earned in no other way yet.
void ExpansionPlot::SavePurchase() {
  UnlockPlot::SavePurchase();
  if (SceneLoader::IsLiveEventLevel()) return;
  const Wallet gems = Wallet::Of(CurrencyType::Gem);
  // Read before Keep, as ShowFrom needs the old amount to start from.
  const int before = gems.Amount();
  gems.Keep(kGems);
  gems.ShowFrom(before, false);
}

void ExpansionPlot::UnlockByMeetRequirement() {
  if (!SceneLoader::IsLiveEventLevel()) {
    // Counted before the event is posted, so that listeners find the new number.
    MartExpansionManager::CountUnlocked();
    framework::EventCenter::PostEvent<OnUpdateExpansionNumEvent>();
  }
  UnlockPlot::UnlockByMeetRequirement();
}

}  // namespace game
