/*
 * Takes the map of owned pets from the save data, not from the table itself.
 */
#include "game/wardrobe/PetConfigTable.h"

#include "game/save/SaveDataManager.h"

namespace game {

const engine::OrderedMap<int, bool>& PetConfigTable::Owned() {
  return SaveDataManager::Instance().UnlockedPetIds();
}

}  // namespace game
