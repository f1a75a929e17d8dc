/*
 * Loads a pet's preview model by id, and does nothing when the same id is asked for again.
 */
#include "game/wardrobe/PetLoader.h"

#include "game/wardrobe/CustomizeManager.h"

namespace game {
namespace {

const engine::Registered<PetLoader> registeredPetLoader;

}  // namespace

void PetLoader::SetPet(int id) {
  if (id == currId) return;
  currId = id;
  const CustomizeManager* catalogue = CustomizeManager::Instance();
  // Without a catalogue an empty reference is passed on instead of a model's.
  LoadCustom(catalogue ? catalogue->GetPetPreviewModelRef(id) : engine::TemplateRef(), {});
}

}  // namespace game
