/*
 * Takes the outfits that the player owns from the save's unlocked ids.
 */
#include "game/wardrobe/OutfitConfigTable.h"

#include "game/save/SaveDataManager.h"

namespace game {

const engine::OrderedMap<int, bool>& OutfitConfigTable::Owned() {
  return SaveDataManager::Instance().UnlockedOutfitIds();
}

}  // namespace game
