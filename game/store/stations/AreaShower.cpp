#include "game/store/stations/AreaShower.h"

#include "game/ads/AdsManager.h"

namespace game {
namespace {

const engine::Registered<AreaShower> registeredAreaShower;

}  // namespace

void AreaShower::PlayAnimation(bool isEnter) {
  if (_animator && !AdsManager::Instance().IsLED()) _animator->Play(isEnter ? "ScaleUp" : "ScaleDown");
}

}  // namespace game
