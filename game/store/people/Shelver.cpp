/*
 * Hands out the shelvers' list of goods from the catalogue, which keeps owning it, or null when
 * there is no catalogue.
 */
#include "game/store/people/Shelver.h"

#include "game/store/building/InGameDataManager.h"

namespace game {
namespace {

const engine::Registered<Shelver> registeredShelver;

}  // namespace

const std::vector<int>* Shelver::GetCatalogueTypes() const {
  const InGameDataManager* catalogue = InGameDataManager::Instance();
  return catalogue ? &catalogue->GetShelverTargetTypes() : nullptr;
}

}  // namespace game
