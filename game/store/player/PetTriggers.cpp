#include "game/store/player/PetTriggers.h"

#include "game/store/player/Pet.h"

namespace game {
namespace {

const engine::Registered<PetStopTrigger> stop;
const engine::Registered<PetFollowByWalkingTrigger> walk;
const engine::Registered<PetFollowByRunningTrigger> run;

}  // namespace

void PetStopTrigger::OnAreaEntered(engine::Body& other) {
  if (Pet* pet = Pet::Instance()) pet->CheckIfStop(other);
}

void PetFollowByWalkingTrigger::OnAreaLeft(engine::Body& other) {
  if (Pet* pet = Pet::Instance()) pet->CheckIfFollowByWalking(other);
}

void PetFollowByRunningTrigger::OnAreaLeft(engine::Body& other) {
  if (Pet* pet = Pet::Instance()) pet->CheckIfFollowByRunning(other);
}

}  // namespace game
