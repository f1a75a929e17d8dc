/*
 * Turns an item's perk into a picture and switches the whole badge off where there is none to
 * show.
 */
#include "game/wardrobe/PerkBadge.h"

#include "game/wardrobe/CustomizeItemData.h"

namespace game {
namespace {

const engine::Registered<PerkBadge> registeredPerkBadge;

}  // namespace

void PerkBadge::Show(const WardrobeItem& item) {
  // Without a perk the index is one past the list, so the same comparison also covers a perk type
  // that has no icon.
  const auto type = item.HasPerk() ? static_cast<size_t>(item.Data()->BuffType) : icons.size();
  Owner().SetActive(type < icons.size());
  if (type < icons.size()) icon->Icon = icons[type];
}

}  // namespace game
