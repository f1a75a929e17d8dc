#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "engine/base/Callback.h"
#include "engine/ui/Touch.h"

namespace engine {

// What the player and the device do, taken up once a frame. A script can do the same.
class Input {
 public:
  // Each change of the first finger, after the widgets have had it. Later fingers press widgets, and nothing
  // else.
  static CallbackList<const Touch&>& OnTouch();

  // Arrow keys and W, A, S, D, from -1 to 1: "Horizontal" and "Vertical".
  static float Axis(std::string_view name);
  // Both of them, no longer than 1.
  static glm::vec2 Stick();
  // The back key of a phone, or escape, went down in this frame.
  static bool IsBackPressed();

  // Components hear of focus and pauses by their own operations, before these are called.
  static CallbackList<bool>& OnFocusChanged();
  static CallbackList<bool>& OnPauseChanged();
  // The window was closed, or the device wants the game to end.
  static bool IsQuitAsked();

  // Returns at once unless the game is in the background: then it takes events, and nothing else happens
  // until the player is back or the game is to end. `meanwhile` is called about twice a second.
  static void WaitWhilePaused(const std::function<void()>& meanwhile);

  // ---- as if the player did it
  // By the name or path of its object. Returns a sentence that says why not, or nothing.
  static std::string Tap(const std::string& name);
  // The same, but the finger stays down.
  static std::string PressOn(const std::string& name);
  static void Press(const glm::vec2& position);
  static void MoveTo(const glm::vec2& position);
  static void Release();
  // Stays until it is changed; none when it is zero.
  static void HoldStick(const glm::vec2& stick);
  static void PressBack();
  static void SetFocus(bool hasFocus);
  static void SetPaused(bool isPaused);

  // From now on in every frame; whatever asks for input sees to it.
  static void Listen();

 private:
  static void Step();
};

// Who gets what is typed. Keys that make letters steer nothing in the meantime.
class ITypist {
 public:
  virtual ~ITypist() = default;
  virtual void OnTyped(const std::string& text) = 0;
  virtual void OnErased() = 0;
  virtual void OnEntered() = 0;

  static ITypist* Current();
  static void SetCurrent(Ref<ITypist> typist);
};

}  // namespace engine
