#include "game/stage/LEDAnimationChecker.h"

#include "game/ads/AdsManager.h"

namespace game {
namespace {

const engine::Registered<LEDAnimationChecker> registeredLEDAnimationChecker;

}  // namespace

void LEDAnimationChecker::OnCreated() {
  if (!animator) return;
  if (AdsManager::Instance().IsLED()) {
    engine::SceneObject::Destroy(*animator);
  } else {
    animator->SetEnabled(true);
  }
}

}  // namespace game
