/*
 * Keeps IsPlayerIn in step with the player, true from his entering the area until he leaves it;
 * other bodies change nothing.
 */
#include "game/store/CarDeliveryArea.h"

#include "game/store/MainPlayerController.h"

namespace game {
namespace {

const engine::Registered<CarDeliveryArea> registered;

}  // namespace

void CarDeliveryArea::OnAreaEntered(engine::Body& visitor) {
  if (MainPlayerController::IsPlayer(visitor)) IsPlayerIn = true;
}

void CarDeliveryArea::OnAreaLeft(engine::Body& visitor) {
  if (MainPlayerController::IsPlayer(visitor)) IsPlayerIn = false;
}

}  // namespace game
