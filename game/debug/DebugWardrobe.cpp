// Hats, outfits and pets.

#include "game/debug/DebugCommand.h"
#include "game/terms/PetTypes.h"
#include "game/wardrobe/WardrobeItem.h"

namespace game {
namespace {

// The type is a template argument, so that each one yields a function without parameters for the
// table.
template <CustomizeType Type>
void GiveAll() {
  for (const WardrobeItem& item : WardrobeItem::All(Type)) {
    // What the player owns already is passed over, so a second call gives nothing twice.
    if (!item.IsOwned()) item.Give();
  }
}

std::string CurrentPet() {
  // The Id of a pet is its number in PetTypes. ShowPet relies on the same when it turns a type
  // into an item.
  return engine::EnumText(static_cast<PetTypes>(WardrobeItem::Worn(CustomizeType::Pet).Id));
}
void ShowPet(PetTypes type) {
  const WardrobeItem pet{CustomizeType::Pet, static_cast<int>(type)};
  // A pet is given before it is put on. For none there is nothing to give, and it goes straight to
  // PutOn.
  if (type != PetTypes::none && !pet.IsOwned()) pet.Give();
  pet.PutOn();
}

const DebugSection wardrobe{70,
                            "Wardrobe",
                            {{"hats", "Give all hats", &GiveAll<CustomizeType::Hat>},
                             {"outfits", "Give all outfits", &GiveAll<CustomizeType::Outfit>},
                             {"pets", "Give all pets", &GiveAll<CustomizeType::Pet>},
                             {"pet", "Take a pet along", &ShowPet, {.now = &CurrentPet}}}};

}  // namespace
}  // namespace game
