#pragma once

#include <optional>

#include "engine/base/Callback.h"
#include "engine/ui/RectPart.h"
#include "engine/ui/Touch.h"

namespace game {

// The stick that the player steers with. It comes up wherever the first finger goes down, and tells everybody
// who listens how it is held: from -1 to 1 each. Arrow keys do the same.
class GameJoystick : public engine::RectPart {
 public:
  static constexpr int kOrder = -100;  // whoever is steered moves in the same frame

  engine::Ref<engine::Rect> joyStickBorderRt;  // the ring, drawn for a radius of 95
  engine::Ref<engine::Rect> joyStickCircleRt;  // the knob in it

  static auto Fields() {
    return engine::Fields<&GameJoystick::joyStickBorderRt, &GameJoystick::joyStickCircleRt>();
  }

  // None while there is no stick.
  static GameJoystick* Instance();
  static engine::CallbackList<glm::vec2>& OnInputChange();
  static glm::vec2 Value();  // what it has told last
  static bool IsHeld() { return Value() != glm::vec2(0); }
  // For so many seconds, or until he steers.
  static engine::FrameTask UntilHeld(double longest);

  // ---- each of these belongs to one part of the game, and holds the player still until that lets go
  static void OnStartAutoPlayLockMovement(bool isLocked);
  static void OnStartCameraLockMovement(bool isLocked);
  static void OnShowPopUpLockMovement(bool isLocked);
  static void OnTutorialLockMovement(bool isLocked);
  static void AdMultitaskLockMovement(bool isLocked);
  static void OnCommercialBreakReward(bool isLocked);
  static void OnShowPopupOverStorePopup(bool isLocked);
  // Without `isStopMovement` the player goes on as he did.
  static void OnPressMainMenuButton(bool isPressed, bool isStopMovement);

  static bool IsTutorialLocked();
  static bool LockMovementCondition();         // by any of them, or because a key steers
  static bool IsTakenFromPlayer();             // by any of them
  static bool IsTakenByGame();                 // by any but whoever plays for him
  static bool AutoplayLockMovementConditon();  // not even the bot may move

  void StopMovement();
  // It steers although it went down on a widget.
  void TakeFinger(int64_t finger) { takenFinger_ = finger; }

  void OnCreated() override;
  void OnStart() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  void OnTouch(const engine::Touch& touch);
  void ShowRing(const glm::vec2& place);
  void HideRing();
  void Move();
  // Draws the ring after a finger that has gone far, so that the way back is short.
  void FollowFinger();
  void OnEditorKeyboardMove(const glm::vec2& keys);
  void OnEnterOverworld();
  void OnEnterStore();

  glm::vec2 joystickInitialPos{0};
  float movementAreaRadius = 0;
  glm::vec2 m_value{0};    // of the finger
  glm::vec2 touch1Pos{0};  // in the space of this widget
  bool isTouch1 = false;
  std::optional<int64_t> takenFinger_;
  glm::vec2 keys_{0};
};

}  // namespace game
