/*
 * Registers Pet with the engine and lists the six members it exposes as fields: its id, animation
 * controller, three triggers and carried items.
 */
#include "game/store/Pet.h"

#include "game/store/MainPlayerController.h"
#include "game/store/PetAnimationController.h"

namespace game {
namespace {

const engine::Registered<Pet> registered;

}  // namespace

engine::FieldList<Pet> Pet::Fields() {
  return engine::Fields<&Pet::id, &Pet::animationController, &Pet::stopTrigger, &Pet::followByWalkingTrigger,
                        &Pet::followByRunningTrigger, &Pet::inHandItemsController>();
}

}  // namespace game
