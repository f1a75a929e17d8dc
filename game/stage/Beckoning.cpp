#include "game/stage/Beckoning.h"

#include "engine/scene/SceneObject.h"

namespace game {
namespace {

const engine::Registered<Beckoning> registeredBeckoning;

}  // namespace

void Beckoning::Start(engine::SceneObject& thing) {
  Start(thing, {0, 0.28f, 0});
}

void Beckoning::StartFlat(engine::SceneObject& plate) {
  Start(plate, {0.16f, 0, 0.16f});
}

void Beckoning::Start(engine::SceneObject& thing, const glm::vec3& stretch) {
  if (thing.Find<Beckoning>()) return;
  thing.Add<Beckoning>([&](Beckoning& beckoning) { beckoning.stretch_ = stretch; });
}

// A plate that was paid for comes back elsewhere.
void Beckoning::OnDisabled() {
  engine::SceneObject::Destroy(*this);
}

engine::FrameTask Beckoning::Hop() {
  constexpr int kHops = 5;
  constexpr float kSquash = -0.35f;  // of what it stretches
  for (int hop = 0; hop < kHops; ++hop) {
    co_await C_ScaleAnim(5, fullScale * (1.0f + stretch_ * kSquash));
    co_await C_ScaleAnim(8, fullScale * (1.0f + stretch_));
    co_await C_ScaleAnim(10, fullScale);
    co_await engine::Seconds(0.12f);
  }
  engine::SceneObject::Destroy(*this);
}

}  // namespace game
