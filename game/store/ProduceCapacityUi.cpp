#include "game/store/ProduceCapacityUi.h"

#include "game/ads/AdsManager.h"

namespace game {
namespace {

const engine::Registered<ProduceCapacityUi> registered;

}  // namespace

void ProduceCapacityUi::PlayAnim(bool isSizeUp) {
  if (animator && !AdsManager::Instance().IsLED()) animator->SetBool("SizeUp", isSizeUp);
}

}  // namespace game
