/*
 * On a weak device the item keeps its scale; elsewhere it starts at zero and a 30-frame task
 * brings it to `fullScale`.
 */
#include "game/store/goods/ResourceScaler.h"

#include "game/terms/WeakDevice.h"

namespace game {
namespace {

const engine::Registered<ResourceScaler> registeredResourceScaler;

constexpr int kFrames = 30;

}  // namespace

void ResourceScaler::OnEnabled() {
  if (WeakDevice::Is()) return;
  Owner().SetLocalScale({0, 0, 0});
  StartTask(C_ScaleAnim(kFrames, fullScale));
}

}  // namespace game
