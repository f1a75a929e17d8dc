/*
 * Lends out the catalogue's own list of target types without copying it. Without a catalogue the
 * result is null.
 */
#include "game/store/Shelver.h"

#include "game/store/InGameDataManager.h"

namespace game {
namespace {

const engine::Registered<Shelver> registered;

}  // namespace

const std::vector<int>* Shelver::GetCatalogueTypes() const {
  const InGameDataManager* catalogue = InGameDataManager::Instance();
  return catalogue ? &catalogue->GetShelverTargetTypes() : nullptr;
}

}  // namespace game
