/*
 * Turns touches and keys into one direction that is kept for the run and published to listeners. A
 * finger sets `m_value` through OnTouch and Move; keys, read in OnUpdate, take over while held and
 * then give way to `m_value` again. Each reason to hold the stick is a bit in `locks`, and a
 * single set bit bars the finger. StopMovement clears finger, keys and ring and publishes zero;
 * SetLock, the scene events and destruction rely on it.
 */
#include "game/stage/GameJoystick.h"

#include "engine/base/PerRun.h"
#include "engine/ui/Input.h"
#include "framework/EventCenter.h"
#include "game/save/SaveEvents.h"
#include "game/stage/LoadingScreen.h"
#include "game/stage/StageEvents.h"
#include "game/tables/EnableFeatureTable.h"
#include "game/tables/GameConfigTable.h"

namespace game {
namespace {

using framework::EventCenter;

const engine::Registered<GameJoystick> registeredGameJoystick;

constexpr float BASE_JOYSTICK_RADIUS = 95;
constexpr float kLongestWay = 1.5f;  // of the finger from the ring, in radii
constexpr float kNothing = 1e-10f;   // squared

// One bit each, so reasons may overlap: with kPopUp and kTutorial set the value is 12, and lifting
// the pop-up leaves 8, still locked. They aren't counted: one release lifts a bit that was set
// twice.
enum Lock : unsigned {
  kAutoPlay = 1,
  kCamera = 2,
  kPopUp = 4,
  kTutorial = 8,
  kAdMultitask = 16,
  kMainMenuButton = 32,
  kCommercialBreak = 64,
  kOverStorePopup = 128,
  kKeys = 256,
};

// Parts of the game lock the stick also while there is none.
struct State {
  engine::Ref<GameJoystick> instance;
  engine::CallbackList<glm::vec2> onInputChange;
  glm::vec2 value{0};
  unsigned locks = 0;
};
engine::PerRun<State> state;

bool IsZero(const glm::vec2& way) {
  return glm::dot(way, way) < kNothing;
}

void Publish(const glm::vec2& value) {
  state->value = value;
  state->onInputChange(value);
}

void SetLock(Lock lock, bool isLocked) {
  GameJoystick* stick = GameJoystick::Instance();
  // Keys are cleared with it, so when the lock goes OnUpdate sees a key still held as a change and
  // publishes it anew.
  if (isLocked && stick) stick->StopMovement();
  state->locks = isLocked ? state->locks | lock : state->locks & ~lock;
}

}  // namespace

GameJoystick* GameJoystick::Instance() {
  return state->instance.Get();
}
engine::CallbackList<glm::vec2>& GameJoystick::OnInputChange() {
  return state->onInputChange;
}
engine::FrameTask GameJoystick::UntilHeld(double longest) {
  const double end = engine::Time::Now() + longest;
  while (engine::Time::Now() < end && !IsHeld()) co_await engine::NextFrame();
}

glm::vec2 GameJoystick::Value() {
  return state->value;
}

// ---- locks

void GameJoystick::OnStartAutoPlayLockMovement(bool isLocked) {
  SetLock(kAutoPlay, isLocked);
}
void GameJoystick::OnStartCameraLockMovement(bool isLocked) {
  SetLock(kCamera, isLocked);
}
void GameJoystick::OnShowPopUpLockMovement(bool isLocked) {
  SetLock(kPopUp, isLocked);
}
void GameJoystick::OnTutorialLockMovement(bool isLocked) {
  SetLock(kTutorial, isLocked);
}
void GameJoystick::AdMultitaskLockMovement(bool isLocked) {
  SetLock(kAdMultitask, isLocked);
}
void GameJoystick::OnCommercialBreakReward(bool isLocked) {
  SetLock(kCommercialBreak, isLocked);
}
void GameJoystick::OnShowPopupOverStorePopup(bool isLocked) {
  SetLock(kOverStorePopup, isLocked);
}

void GameJoystick::OnPressMainMenuButton(bool isPressed, bool isStopMovement) {
  GameJoystick* stick = Instance();
  // This way only the ring goes: the value last published stands, unlike with SetLock.
  if (isPressed && stick && !isStopMovement) stick->HideRing();
  if (isPressed && isStopMovement) return SetLock(kMainMenuButton, true);
  state->locks = isPressed ? state->locks | kMainMenuButton : state->locks & ~kMainMenuButton;
}

bool GameJoystick::IsTutorialLocked() {
  return state->locks & kTutorial;
}
bool GameJoystick::LockMovementCondition() {
  return state->locks != 0;
}
// kKeys is the player's own doing. With keys and autoplay both on, this is true and IsTakenByGame
// false.
bool GameJoystick::IsTakenFromPlayer() {
  return state->locks & ~kKeys;
}
bool GameJoystick::IsTakenByGame() {
  return state->locks & ~(kKeys | kAutoPlay);
}
bool GameJoystick::AutoplayLockMovementConditon() {
  return state->locks & (kPopUp | kCamera | kTutorial);
}

// ---- the stick

void GameJoystick::OnCreated() {
  state->instance = this;
}

void GameJoystick::OnStart() {
  movementAreaRadius = GameConfigTable::JoystickMovementRadius();
  for (engine::Rect* part : {joyStickBorderRt.Get(), joyStickCircleRt.Get()}) {
    // A radius of 190 doubles both parts, as the scale is relative to BASE_JOYSTICK_RADIUS.
    part->Size *= movementAreaRadius / BASE_JOYSTICK_RADIUS;
  }
  // Read before HideRing, which moves the ring back to this place.
  joystickInitialPos = joyStickBorderRt->Position;
  HideRing();
  engine::Input::OnTouch() += engine::Callback<const engine::Touch&>::To<&GameJoystick::OnTouch>(this);
  EventCenter::RegisterEvent<OnEnterOverWorldEvent, &GameJoystick::OnEnterOverworld>(this);
  EventCenter::RegisterEvent<OnLeaveOverWorldEvent, &GameJoystick::OnEnterStore>(this);
  EventCenter::RegisterEvent<OnChangeMapEvent, &GameJoystick::OnEnterStore>(this);
}

void GameJoystick::OnDestroyed() {
  StopMovement();
}

void GameJoystick::StopMovement() {
  m_value = {0, 0};
  keys_ = {0, 0};
  state->locks &= ~kKeys;
  HideRing();
  Publish(m_value);
}

void GameJoystick::ShowRing(const glm::vec2& place) {
  joyStickBorderRt->Owner().SetActive(true);
  joyStickBorderRt->Position = place;
  joyStickCircleRt->Position = {0, 0};
  isTouch1 = true;
}

void GameJoystick::HideRing() {
  isTouch1 = false;
  // StopMovement also comes here from OnDestroyed, when the ring may be gone already.
  if (!joyStickBorderRt) return;
  joyStickBorderRt->Position = joystickInitialPos;
  joyStickBorderRt->Owner().SetActive(false);
}

void GameJoystick::OnTouch(const engine::Touch& touch) {
  // Judged before the next line forgets the finger, so that the end of a taken touch still gets
  // through.
  const bool isForWidget = touch.isOnWidget && touch.finger != takenFinger_;
  if (touch.phase >= engine::TouchPhase::Ended) takenFinger_.reset();
  if (!IsRunning() || isForWidget || LoadingScreen::IsShown()) return;
  const glm::vec2 place = Place().ToLocal(touch.position) - Place().Own().Middle();
  // Updated even while locked, so the way is counted from the finger's latest place once the lock
  // goes.
  const glm::vec2 moved = place - std::exchange(touch1Pos, place);
  const bool isDown = touch.phase == engine::TouchPhase::Began || touch.phase == engine::TouchPhase::Moved;
  if (isDown && !LockMovementCondition()) {
    // Also on Moved: a finger that stayed down through a lock gets a new ring where it is then.
    if (!isTouch1) ShowRing(place);
    if (!IsZero(moved)) Move();
  } else if (isTouch1 && touch.phase >= engine::TouchPhase::Ended) {
    // A tap that began no movement leaves somebody alone who walks by himself.
    IsZero(m_value) ? HideRing() : StopMovement();
  }
}

void GameJoystick::Move() {
  // The ring is drawn along first, because the way to the finger is measured from its new place.
  FollowFinger();
  glm::vec2 delta = touch1Pos - joyStickBorderRt->Position;
  const float distance = glm::length(delta);
  if (distance > movementAreaRadius) delta *= BASE_JOYSTICK_RADIUS / distance;
  joyStickCircleRt->Position = delta;
  const glm::vec2 value = delta / movementAreaRadius;
  // A fresh touch has its ring right under the finger, so zero follows zero and nobody is told.
  if (IsZero(value) && IsZero(m_value)) return;
  m_value = value;
  Publish(value);
}

void GameJoystick::FollowFinger() {
  const glm::vec2 way = touch1Pos - joyStickBorderRt->Position;
  // With a radius of 100 and the finger 180 away, this is 30: the ring follows by 30 and 150
  // remain.
  const float tooFar = glm::length(way) - movementAreaRadius * kLongestWay;
  if (tooFar > 0) joyStickBorderRt->Position += glm::normalize(way) * tooFar;
}

// ---- keys

void GameJoystick::OnUpdate() {
  // kKeys is left out, or a held key would lock itself out in the next frame.
  const bool isLocked = state->locks & ~(kOverStorePopup | kKeys);
  const glm::vec2 keys = isLocked || LoadingScreen::IsShown() ? glm::vec2(0) : engine::Input::Stick();
  if (keys != keys_) OnEditorKeyboardMove(keys);
}

void GameJoystick::OnEditorKeyboardMove(const glm::vec2& keys) {
  keys_ = keys;
  const bool isHeld = !IsZero(keys);
  // While a key is held this bit bars the finger from changing the value.
  state->locks = isHeld ? state->locks | kKeys : state->locks & ~kKeys;
  Publish(isHeld ? keys : m_value);
}

// ---- scenes

void GameJoystick::OnEnterOverworld() {
  StopMovement();
  // There a finger moves the map.
  if (EnableFeatureTable::EnableSimplifiedTownMap()) Owner().SetActive(false);
}

// The same one again, or another.
void GameJoystick::OnEnterStore() {
  StopMovement();
  Owner().SetActive(true);
}

}  // namespace game
