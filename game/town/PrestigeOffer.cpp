/*
 * Shows or hides the prestige button for a store and remembers that store, so that a later click
 * opens the popup for the same one.
 */
#include "game/town/PrestigeOffer.h"

#include "game/tables/EnableFeatureTable.h"
#include "game/town/PrestigePopup.h"
#include "game/town/TownStore.h"

namespace game {
namespace {

const engine::Registered<PrestigeOffer> registeredPrestigeOffer;

}  // namespace

void PrestigeOffer::Show(MapName store) {
  store_ = store;
  Owner().SetActive(TownStore::IsOpen(store) && EnableFeatureTable::EnablePrestigeSystem());
}

void PrestigeOffer::OnClickPrestigeButton() {
  PrestigePopup::Open(store_);
}

}  // namespace game
