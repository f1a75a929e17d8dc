#include "game/stage/StickBelow.h"

#include "game/stage/GameJoystick.h"

namespace game {
namespace {

const engine::Registered<StickBelow> registeredStickBelow;

}  // namespace

void StickBelow::OnDragBegan(const engine::Touch& touch) {
  if (auto* stick = GameJoystick::Instance()) stick->TakeFinger(touch.finger);
}

}  // namespace game
