#include "game/store/stations/AreaShower.h"

#include "engine/picture/ColorScheme.h"
#include "engine/picture/Sprite.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

const engine::Registered<AreaShower> registeredAreaShower;

}  // namespace

void AreaShower::OnStart() {
  const auto color = engine::ColorScheme::Find(Owner(), "mark");
  auto* mark = Find<engine::Sprite>();
  if (color && mark) mark->Tint = color->WithAlpha(mark->Tint.a);
}

void AreaShower::PlayAnimation(bool isEnter) {
  if (_animator && !WeakDevice::Is()) _animator->Play(isEnter ? "ScaleUp" : "ScaleDown");
}

}  // namespace game
