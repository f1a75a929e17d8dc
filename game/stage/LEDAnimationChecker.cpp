#include "game/stage/LEDAnimationChecker.h"

#include "game/terms/WeakDevice.h"

namespace game {
namespace {

const engine::Registered<LEDAnimationChecker> registeredLEDAnimationChecker;

}  // namespace

void LEDAnimationChecker::OnCreated() {
  if (!animator) return;
  if (WeakDevice::Is()) {
    engine::SceneObject::Destroy(*animator);
  } else {
    animator->SetEnabled(true);
  }
}

}  // namespace game
