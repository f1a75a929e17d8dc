/*
 * Passes a pet's id on to its loader, so that a picture in the interface can change its pet. The
 * loader must be set before that.
 */
#pragma once

#include "game/wardrobe/PetLoader.h"
#include "game/wardrobe/WardrobeObject.h"

namespace game {

class WardrobePetObject : public WardrobeObject {
 public:
  engine::Ref<PetLoader> petLoader;

  static auto Fields() { return WardrobeObject::Fields() + engine::Fields<&WardrobePetObject::petLoader>(); }

  void ChangePet(int id) { petLoader->SetPet(id); }
};

}  // namespace game
