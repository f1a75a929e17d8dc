#include "game/store/stations/AreaShower.h"

#include "game/terms/WeakDevice.h"

namespace game {
namespace {

const engine::Registered<AreaShower> registeredAreaShower;

}  // namespace

void AreaShower::PlayAnimation(bool isEnter) {
  if (_animator && !WeakDevice::Is()) _animator->Play(isEnter ? "ScaleUp" : "ScaleDown");
}

}  // namespace game
