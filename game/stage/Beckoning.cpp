/*
 * Squashes, stretches and restores the scale of a thing, hop after hop, then removes itself. Being
 * disabled ends it early.
 */
#include "game/stage/Beckoning.h"

#include "engine/scene/SceneObject.h"

namespace game {
namespace {

const engine::Registered<Beckoning> registeredBeckoning;

constexpr int kHops = 7;

}  // namespace

void Beckoning::Start(engine::SceneObject& thing) {
  Start(thing, {0, 0.28f, 0});
}

void Beckoning::StartFlat(engine::SceneObject& plate) {
  Start(plate, {0.16f, 0, 0.16f});
}

void Beckoning::Start(engine::SceneObject& thing, const glm::vec3& stretch) {
  auto* calling = thing.Find<Beckoning>();
  if (!calling) calling = &thing.Add<Beckoning>([&](Beckoning& beckoning) { beckoning.stretch_ = stretch; });
  // A thing that beckons already gets its count set back to 7, but keeps the stretch it began
  // with.
  calling->hopsLeft_ = kHops;
}

// A plate that was paid for comes back elsewhere.
void Beckoning::OnDisabled() {
  engine::SceneObject::Destroy(*this);
}

engine::FrameTask Beckoning::Hop() {
  constexpr float kSquash = -0.35f;  // of what it stretches
  for (; hopsLeft_ > 0; --hopsLeft_) {
    // With a stretch of 0.28 the height goes down to 0.902 of the full scale, up to 1.28 and back
    // to 1.
    co_await C_ScaleAnim(5, fullScale * (1.0f + stretch_ * kSquash));
    co_await C_ScaleAnim(8, fullScale * (1.0f + stretch_));
    co_await C_ScaleAnim(10, fullScale);
    co_await engine::Seconds(0.12f);
  }
  engine::SceneObject::Destroy(*this);
}

}  // namespace game
