/*
 * Answers which outfits are owned straight from the save, by reference and without a copy.
 */
#include "game/tables/config/OutfitConfigTable.h"

#include "game/tables/save/SaveDataManager.h"

namespace game {

const engine::OrderedMap<int, bool>& OutfitConfigTable::Owned() {
  return SaveDataManager::Instance().UnlockedOutfitIds;
}

}  // namespace game
