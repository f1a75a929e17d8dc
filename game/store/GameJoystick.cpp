/*
 * Holds the player's stick still while at least one of three parts of the game asks for it. Each
 * part owns one bit of locks, which is kept apart from the component, and a change is passed on to
 * the current stick at once.
 */
#include "game/store/GameJoystick.h"

#include "engine/base/PerRun.h"

namespace game {
namespace {

const engine::Registered<GameJoystick> registered;

// Powers of two, so that the locks don't touch each other: pop-up and tutorial together give 5,
// and when the pop-up lets go, 4 is left and the stick stays locked.
enum Lock : unsigned { kPopUp = 1, kCamera = 2, kTutorial = 4 };

engine::PerRun<engine::Ref<GameJoystick>> instance;
engine::PerRun<unsigned> locks;

// A stick that is switched off lets go of the finger.
void ApplyLocks() {
  GameJoystick* joystick = GameJoystick::Instance();
  engine::Joystick* stick = joystick ? joystick->Find<engine::Joystick>() : nullptr;
  if (stick) stick->SetEnabled(*locks == 0);
}

// Bits are set, not counted, so a part that locks twice is free again after one release.
void SetLock(Lock lock, bool isLocked) {
  *locks = isLocked ? *locks | lock : *locks & ~lock;
  ApplyLocks();
}

}  // namespace

GameJoystick* GameJoystick::Instance() {
  return instance->Get();
}

void GameJoystick::OnCreated() {
  *instance = this;
  // Locks may have been set while there was no stick; they take effect here.
  ApplyLocks();
}

glm::vec2 GameJoystick::Value() {
  const engine::Joystick* stick = Instance() ? Instance()->Find<engine::Joystick>() : nullptr;
  return stick && !LockMovementCondition() ? stick->Value() : glm::vec2(0);
}

void GameJoystick::OnShowPopUpLockMovement(bool isLocked) {
  SetLock(kPopUp, isLocked);
}
void GameJoystick::OnStartCameraLockMovement(bool isLocked) {
  SetLock(kCamera, isLocked);
}
void GameJoystick::OnTutorialLockMovement(bool isLocked) {
  SetLock(kTutorial, isLocked);
}
bool GameJoystick::LockMovementCondition() {
  return *locks != 0;
}

}  // namespace game
