/*
 * Starts a task when the store grows that sets off three gestures on the character's animator.
 */
#include "game/store/people/SharedJoy.h"

#include "engine/base/Random.h"
#include "framework/EventCenter.h"
#include "game/store/StoreEvents.h"

namespace game {
namespace {

const engine::Registered<SharedJoy> registeredSharedJoy;

constexpr int kJumps = 3;
constexpr float kLongestPause = 0.5f;

}  // namespace

void SharedJoy::OnCreated() {
  framework::EventCenter::RegisterEvent<OnStoreGrownEvent>({this, [this] {
                                                              if (IsRunning()) StartTask(Cheer());
                                                            }});
}

engine::FrameTask SharedJoy::Cheer() {
  for (int i = 0; i < kJumps; ++i) {
    // The first comes after 0 to 0.5 seconds, the others 0.9 to 1.4 after the one before, so a
    // crowd doesn't move in step.
    co_await engine::Seconds(engine::Random::Aside().Range(0.0f, kLongestPause) + (i > 0 ? 0.9f : 0));
    auto* animator = Find<engine::Animator>();
    // Asked each time, as he may have started walking in between.
    if (animator) animator->SetTrigger(animator->GetInt("MoveState") == 0 ? "Cheer" : "Wave");
  }
}

}  // namespace game
