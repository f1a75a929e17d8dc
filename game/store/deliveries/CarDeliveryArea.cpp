#include "game/store/deliveries/CarDeliveryArea.h"

#include "game/store/player/MainPlayerController.h"

namespace game {
namespace {

const engine::Registered<CarDeliveryArea> registeredCarDeliveryArea;

}  // namespace

void CarDeliveryArea::OnAreaEntered(engine::Body& visitor) {
  if (MainPlayerController::IsPlayer(visitor)) IsPlayerIn = true;
}

void CarDeliveryArea::OnAreaLeft(engine::Body& visitor) {
  if (MainPlayerController::IsPlayer(visitor)) IsPlayerIn = false;
}

}  // namespace game
