/*
 * Sets the camera's blend time from the config table when the component starts.
 */
#include "game/shell/MainCamera.h"

#include "game/tables/config/GameConfigTable.h"

namespace game {
namespace {

const engine::Registered<MainCamera> registered;

}  // namespace

void MainCamera::OnStart() {
  SetCameraBlendTime(GameConfigTable::CameraMovementTime());
}

}  // namespace game
