#include "game/stage/MainCamera.h"

#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

const engine::Registered<MainCamera> registeredMainCamera;

}  // namespace

void MainCamera::OnStart() {
  SetCameraBlendTime(GameConfigTable::CameraMovementTime());
}

}  // namespace game
