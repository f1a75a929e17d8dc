#include "game/stage/ScaleAnimator.h"

#include "framework/EventCenter.h"
#include "game/stage/StageEvents.h"

namespace game {

void ScaleAnimator::OnCreated() {
  const auto* first = Owner().Find<ScaleAnimator>();  // may be at work on it just now
  fullScale = first && first != this ? first->fullScale : Owner().LocalScale();
  framework::EventCenter::RegisterEvent<OnEnterOverWorldEvent, &ScaleAnimator::OnChangeMap>(this);
}

void ScaleAnimator::OnDestroyed() {
  Owner().SetLocalScale(fullScale);
}

void ScaleAnimator::OnChangeMap() {
  StopAllTasks();
}

engine::FrameTask ScaleAnimator::C_ScaleAnim(int frameNum, glm::vec3 target) {
  const float timeScale = engine::Time::Scale() > 0 ? engine::Time::Scale() : 1;
  const glm::vec3 step = (target - Owner().LocalScale()) / static_cast<float>(frameNum) / timeScale;
  for (int i = 0; i < frameNum; ++i) {
    Owner().SetLocalScale(Owner().LocalScale() + step);
    co_await engine::NextFrame();
  }
  Owner().SetLocalScale(target);
}

}  // namespace game
