#include "game/progression/ShakingAnimator.h"

namespace game {

engine::FieldList<ShakingAnimator> ShakingAnimator::Fields() {
  return engine::Fields<&ShakingAnimator::animationCurve, &ShakingAnimator::length, &ShakingAnimator::fps>();
}

void ShakingAnimator::StartAnim(engine::SceneObject&) {}
void ShakingAnimator::StopAnim() {}

}  // namespace game
