/*
 * Turns a customer's feelings into animator triggers. Reach fires at once, while a cheer or a wave
 * is dropped unless he stands with empty hands. The waves come from an endless task that starts
 * when the component is enabled.
 */
#include "game/store/CustomerGestures.h"

#include "engine/base/Random.h"

namespace game {
namespace {

const engine::Registered<CustomerGestures> registered;

constexpr float kLeastSeconds = 6;
constexpr float kMostSeconds = 24;

}  // namespace

void CustomerGestures::OnEnabled() {
  StartTask(WaveNowAndThen());
}

void CustomerGestures::Reach() {
  if (_animator) _animator->SetTrigger("PickUp");
}

void CustomerGestures::BeGlad() {
  // IsFree also tests _animator, so it needs no test of its own here.
  if (IsFree()) _animator->SetTrigger("Cheer");
}

// He stands, and has nothing in his hands.
bool CustomerGestures::IsFree() const {
  return _animator && _animator->GetInt("MoveState") == 0 && !_animator->GetBool("Holding");
}

engine::FrameTask CustomerGestures::WaveNowAndThen() {
  while (true) {
    // The pause comes first, so nobody waves in his first 6 seconds, and its random length keeps
    // customers from waving in step.
    co_await engine::Seconds(engine::Random::Shared().Range(kLeastSeconds, kMostSeconds));
    if (IsFree()) _animator->SetTrigger("Wave");
  }
}

}  // namespace game
