/*
 * The lifecycle hooks are empty, and the animation task ends without using its arguments.
 */
#include "game/store/ScaleAnimator.h"

namespace game {

void ScaleAnimator::OnCreated() {}
void ScaleAnimator::OnDestroyed() {}
void ScaleAnimator::OnChangeMap() {}
engine::FrameTask ScaleAnimator::C_ScaleAnim(int, glm::vec3) {
  co_return;
}

}  // namespace game
