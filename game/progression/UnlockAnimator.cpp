#include "game/progression/UnlockAnimator.h"

#include "engine/picture/Particles.h"
#include "framework/SceneObjectApi.h"
#include "game/store/NormalObjectPool.h"
#include "game/store/building/StoreManager.h"
#include "game/terms/WeakDevice.h"

namespace game {
namespace {

const engine::Registered<UnlockAnimator> registeredUnlockAnimator;

constexpr float kParticleDelay = 0.1f;

}  // namespace

engine::FieldList<UnlockAnimator::ScalingStep> UnlockAnimator::ScalingStep::Fields() {
  return engine::Fields<&ScalingStep::FrameNum, &ScalingStep::Scale>();
}
engine::FieldList<UnlockAnimator> UnlockAnimator::Fields() {
  return ScaleAnimator::Fields() +
         engine::Fields<&UnlockAnimator::scalingSteps, &UnlockAnimator::navMeshObstacles,
                        &UnlockAnimator::particleTransform>();
}

void UnlockAnimator::OnStart() {
  const StoreManager* store = StoreManager::Instance();
  if (store && store->IsAnimationStart()) PlayUnlockAnim();
}

void UnlockAnimator::PlayUnlockAnim() {
  if (WeakDevice::Is()) return;
  SetObstaclesEnabled(false);
  const glm::vec3 place = particleTransform ? particleTransform->Position() : glm::vec3(0);
  Owner().SetLocalScale(glm::vec3(0));
  NormalObjectPool* pool = NormalObjectPool::Instance();
  if (!particleTransform || !pool || !Owner().Parent()) {
    StartTask(Grow());
    return;
  }
  const auto come = [=, this](engine::Particles& particles) {
    unlockParticles = &particles;
    particles.Owner().SetPosition(place);
    framework::SceneObjectApi::DelayCallback(this, kParticleDelay, [this] {
      if (unlockParticles) unlockParticles->Play();
    });
    StartTask(Grow());
  };
  // Beside the object, so that they don't grow with it.
  pool->FetchUnlockParticleFromPool(*Owner().Parent(), {this, come, [this] { StartTask(Grow()); }});
}

engine::FrameTask UnlockAnimator::Grow() {
  for (const ScalingStep& step : scalingSteps) co_await C_ScaleAnim(step.FrameNum, step.Scale);
  SetObstaclesEnabled(true);
  ReturnParticles();
}

void UnlockAnimator::SetObstaclesEnabled(bool isEnabled) {
  for (const auto& obstacle : navMeshObstacles) {
    if (obstacle) obstacle->SetEnabled(isEnabled);
  }
}

void UnlockAnimator::ReturnParticles() {
  NormalObjectPool* pool = NormalObjectPool::Instance();
  if (unlockParticles && pool) pool->ReturnUnlockParticleToPool(*unlockParticles);
  unlockParticles = {};
}

void UnlockAnimator::OnChangeMap() {
  ScaleAnimator::OnChangeMap();
  ReturnParticles();
}

}  // namespace game
