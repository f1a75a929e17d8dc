/*
 * Gives the pet's id to the object in the picture, which the first call makes. When the template
 * holds no pet object, nothing happens.
 */
#include "game/wardrobe/WardrobePetUi.h"

#include "game/wardrobe/WardrobePetObject.h"

namespace game {
namespace {

const engine::Registered<WardrobePetObject> registeredWardrobePetObject;
const engine::Registered<WardrobePetUi> registeredWardrobePetUi;

}  // namespace

void WardrobePetUi::ChangePet(int id) {
  if (auto* pet = CreateWardorbeObject<WardrobePetObject>()) pet->ChangePet(id);
}

}  // namespace game
