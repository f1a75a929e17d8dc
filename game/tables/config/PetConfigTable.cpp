/*
 * Answers which pets are owned straight from the save, by reference and without a copy.
 */
#include "game/tables/config/PetConfigTable.h"

#include "game/tables/save/SaveDataManager.h"

namespace game {

const engine::OrderedMap<int, bool>& PetConfigTable::Owned() {
  return SaveDataManager::Instance().UnlockedPetIds;
}

}  // namespace game
