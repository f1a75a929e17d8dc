/*
 * Triggers a customer's small animations, on request from other code, on an event, and from an
 * endless task that runs while he waits. The task and Reach share waited_, the seconds since he
 * last got something.
 */
#include "game/store/people/CustomerGestures.h"

#include "engine/base/Random.h"
#include "framework/EventCenter.h"
#include "game/store/StoreEvents.h"
#include "game/tables/Constant.h"

namespace game {
namespace {

const engine::Registered<CustomerGestures> registeredCustomerGestures;

constexpr float kLeastSeconds = 6;
constexpr float kMostSeconds = 24;
constexpr float kPatience = 20;

}  // namespace

void CustomerGestures::OnCreated() {
  framework::EventCenter::RegisterEvent<OnPlayerAtLossEvent, &CustomerGestures::CallPlayer>(this);
}

void CustomerGestures::OnEnabled() {
  StartTask(PassTheTime());
}

void CustomerGestures::Reach() {
  waited_ = 0;
  if (_animator) _animator->SetTrigger("PickUp");
}

void CustomerGestures::BeGlad() {
  if (IsFree()) _animator->SetTrigger("Cheer");
}

void CustomerGestures::CallPlayer(OnPlayerAtLossEvent&) {
  if (IsRunning() && IsStanding()) _animator->SetTrigger(IsFree() ? "Wave" : "Impatient");
}

// He stands, and has nothing in his hands.
bool CustomerGestures::IsFree() const {
  // IsStanding comes first because it also checks that there is an animator; the callers use
  // _animator without a check of their own.
  return IsStanding() && !_animator->GetBool(Constant::HOLDING);
}

bool CustomerGestures::IsStanding() const {
  return _animator && _animator->GetInt("MoveState") == 0;
}

engine::FrameTask CustomerGestures::PassTheTime() {
  waited_ = 0;
  while (true) {
    const float pause = engine::Random::Aside().Range(kLeastSeconds, kMostSeconds);
    co_await engine::Seconds(pause);
    // Pauses of 12 and 9 seconds make him wave after the first, if his hands are free, and lose
    // patience after the second, as 21 is over 20.
    waited_ += pause;
    if (waited_ > kPatience && IsStanding()) {
      _animator->SetTrigger("Impatient");
    } else if (IsFree()) {
      _animator->SetTrigger("Wave");
    }
  }
}

}  // namespace game
