/*
 * Turns SDL events, and the same acts done by scripts, into touches, keys, focus and pauses. Step
 * does this once a frame: it ages the fingers first and then takes the waiting events, so a touch
 * that begins here stays new until the next step. Mouse, script and real fingers share one set of
 * fingers under different ids. The state belongs to a run, and whoever asks for input hooks Step
 * in through Listen.
 */
#include "engine/ui/Input.h"

#include <SDL.h>

#include "engine/base/Device.h"
#include "engine/base/PerRun.h"
#include "engine/base/Preferences.h"
#include "engine/picture/Window.h"
#include "engine/scene/Frame.h"
#include "engine/scene/Time.h"
#include "engine/scene/World.h"
#include "engine/ui/Fingers.h"
#include "engine/ui/Screen.h"
#include "engine/ui/TapTarget.h"

namespace engine {
namespace {

// Used in place of a device's finger id, so that mouse and script take the same path as a real
// finger.
constexpr int64_t kMouse = -1;
constexpr int64_t kScript = -2;

struct State {
  Fingers fingers;
  CallbackList<const Touch&> onTouch;
  CallbackList<bool> onFocus;
  CallbackList<bool> onPause;
  glm::vec2 heldStick{0};
  int64_t backFrame = -1;
  std::optional<bool> hasFocus;  // none until the game has been told for the first time
  std::optional<bool> isPaused;
  bool isBackComing = false;
  bool isQuitAsked = false;
  bool isListening = false;
  Ref<ITypist> typist;
};
PerRun<State> state;

// The window counts from its top, the screen from its bottom. With a density of 2 and a screen
// 1000 high, (10, 20) becomes (20, 960).
glm::vec2 FromWindow(int x, int y) {
  const glm::vec2 place = glm::vec2(x, y) * Window::Density();
  return {place.x, Screen::Size().y - place.y};
}

// SDL gives these as parts of the window, so no density is needed: (0.5, 0.25) on 800 by 600
// becomes (400, 450).
glm::vec2 FromFinger(const SDL_TouchFingerEvent& finger) {
  return glm::vec2(finger.x, 1 - finger.y) * Screen::Size();
}

// Escape is tested before the typist, so it means back even while somebody types. Letters don't
// come this way but as text input.
void TakeKey(const SDL_Keysym& key) {
  ITypist* typist = state->typist.Get();
  if (key.sym == SDLK_ESCAPE || key.sym == SDLK_AC_BACK) {
    Input::PressBack();
  } else if (typist && key.sym == SDLK_BACKSPACE) {
    typist->OnErased();
  } else if (typist && (key.sym == SDLK_RETURN || key.sym == SDLK_KP_ENTER)) {
    typist->OnEntered();
  }
}

void TakeWindowChange(uint8_t change) {
  switch (change) {
    case SDL_WINDOWEVENT_FOCUS_GAINED: return Input::SetFocus(true);
    case SDL_WINDOWEVENT_FOCUS_LOST: return Input::SetFocus(false);
    case SDL_WINDOWEVENT_MINIMIZED: return Input::SetPaused(true);
    // Ends the pause only; the focus comes back with an event of its own.
    case SDL_WINDOWEVENT_RESTORED: return Input::SetPaused(false);
    default: return;
  }
}

void TakePointer(const SDL_Event& event) {
  Fingers& fingers = state->fingers;
  switch (event.type) {
    case SDL_MOUSEBUTTONDOWN:
      if (event.button.button == SDL_BUTTON_LEFT)
        fingers.Begin(kMouse, FromWindow(event.button.x, event.button.y));
      return;
    case SDL_MOUSEMOTION: return fingers.Move(kMouse, FromWindow(event.motion.x, event.motion.y));
    case SDL_MOUSEBUTTONUP:
      if (event.button.button == SDL_BUTTON_LEFT)
        fingers.End(kMouse, FromWindow(event.button.x, event.button.y));
      return;
    case SDL_FINGERDOWN: return fingers.Begin(event.tfinger.fingerId, FromFinger(event.tfinger));
    case SDL_FINGERMOTION: return fingers.Move(event.tfinger.fingerId, FromFinger(event.tfinger));
    case SDL_FINGERUP: return fingers.End(event.tfinger.fingerId, FromFinger(event.tfinger));
    default: return;
  }
}

void Take(const SDL_Event& event) {
  switch (event.type) {
    case SDL_QUIT:
    case SDL_APP_TERMINATING: state->isQuitAsked = true; return;
    case SDL_APP_LOWMEMORY: return Device::OnLowMemory().Notify();
    case SDL_APP_WILLENTERBACKGROUND: return Input::SetPaused(true);
    case SDL_APP_DIDENTERFOREGROUND: return Input::SetPaused(false);
    case SDL_WINDOWEVENT: return TakeWindowChange(event.window.event);
    case SDL_KEYDOWN:
      // A key that is held down repeats. Only backspace may, to go on erasing; a held escape
      // counts once.
      if (!event.key.repeat || event.key.keysym.sym == SDLK_BACKSPACE) TakeKey(event.key.keysym);
      return;
    case SDL_TEXTINPUT:
      if (state->typist) state->typist->OnTyped(event.text.text);
      return;
    default:
      // A finger also comes as a mouse, which would press everything twice.
      const bool isCopy = (event.type == SDL_MOUSEBUTTONDOWN || event.type == SDL_MOUSEBUTTONUP) &&
                          event.button.which == SDL_TOUCH_MOUSEID;
      if (!isCopy) TakePointer(event);
  }
}

}  // namespace

void Input::Listen() {
  // However often input is asked for, Step is hooked in once.
  if (std::exchange(state->isListening, true)) return;
  Frame::On(FramePart::Outside) += Callback<>::To<&Input::Step>();
}

void Input::Step() {
  state->fingers.Age();
  if (Time::Frame() <= 1) return;  // the first scene, which is to hear it all, comes with the second frame
  // Asks whether there is a value at all, not whether it is true. So this first message goes out
  // once, and a later false doesn't bring it back.
  if (!state->isPaused) {
    SetFocus(true);
    SetPaused(false);
  }
  if (Window::IsOpen()) {
    for (SDL_Event event; SDL_PollEvent(&event);) Take(event);
  }
  // Back waits for this step, also when a script pressed it in the middle of a frame, and then
  // counts for this one frame number.
  if (std::exchange(state->isBackComing, false)) state->backFrame = Time::Frame();
}

void Input::WaitWhilePaused(const std::function<void()>& meanwhile) {
  // Signals only show when events are asked for, which is why no wait lasts for ever.
  constexpr int kMilliseconds = 500;
  // An unset value doesn't equal true, so a game that was never paused doesn't wait here.
  while (state->isPaused == true && !state->isQuitAsked && Window::IsOpen()) {
    SDL_Event event;
    // Each event ends the wait early, so `meanwhile` also runs after every one of them, not only
    // when the time is up.
    if (SDL_WaitEventTimeout(&event, kMilliseconds)) Take(event);
    meanwhile();
  }
}

CallbackList<const Touch&>& Input::OnTouch() {
  Listen();
  return state->onTouch;
}

float Input::Axis(std::string_view name) {
  Listen();
  const bool isAcross = name == "Horizontal";
  const float held = isAcross ? state->heldStick.x : state->heldStick.y;
  // A held stick goes before the keys. While somebody types the keys are letters, and what is
  // held, possibly zero, is the whole answer.
  if (state->heldStick != glm::vec2(0) || state->typist) return held;
  const uint8_t* keys = SDL_GetKeyboardState(nullptr);
  const auto isDown = [&](SDL_Scancode arrow, SDL_Scancode letter) { return keys[arrow] || keys[letter]; };
  const int up =
      isAcross ? isDown(SDL_SCANCODE_RIGHT, SDL_SCANCODE_D) : isDown(SDL_SCANCODE_UP, SDL_SCANCODE_W);
  const int down =
      isAcross ? isDown(SDL_SCANCODE_LEFT, SDL_SCANCODE_A) : isDown(SDL_SCANCODE_DOWN, SDL_SCANCODE_S);
  // Opposite keys cancel each other: 1 - 1 is 0.
  return static_cast<float>(up - down);
}

glm::vec2 Input::Stick() {
  const glm::vec2 stick(Axis("Horizontal"), Axis("Vertical"));
  // Right and up give (1, 1) with a length of 1.41, which is cut to about (0.71, 0.71). Dividing
  // by at least 1 leaves shorter ones as they are and keeps zero from being divided by zero.
  return stick / std::max(glm::length(stick), 1.0f);
}

bool Input::IsBackPressed() {
  Listen();
  return state->backFrame == Time::Frame();
}

CallbackList<bool>& Input::OnFocusChanged() {
  Listen();
  return state->onFocus;
}

CallbackList<bool>& Input::OnPauseChanged() {
  Listen();
  return state->onPause;
}

bool Input::IsQuitAsked() {
  Listen();
  return state->isQuitAsked;
}

void Input::SetFocus(bool hasFocus) {
  // An unset value differs from both, so the first call gets through whichever it brings.
  if (state->hasFocus == hasFocus) return;
  // Stored before anybody is told, so that a listener who sets the same again ends at the check
  // above. The fingers are cancelled before the listeners run, too.
  state->hasFocus = hasFocus;
  if (!hasFocus) state->fingers.CancelAll();
  World::NotifyFocus(hasFocus);
  state->onFocus.Notify(hasFocus);
}

// Whoever leaves loses the focus first, also when the device tells it the other way round.
void Input::SetPaused(bool isPaused) {
  if (state->isPaused == isPaused) return;
  if (isPaused) SetFocus(false);
  state->isPaused = isPaused;
  World::NotifyPause(isPaused);
  state->onPause.Notify(isPaused);
  if (isPaused) Preferences::Flush();  // the system may end a game in the background without a word
}

// ---- as if the player did it

std::string Input::Tap(const std::string& name) {
  const std::string refusal = PressOn(name);
  // Only what was pressed is released; after a refusal no finger is down.
  if (refusal.empty()) Release();
  return refusal;
}

std::string Input::PressOn(const std::string& name) {
  const TapTarget target = TapTarget::Find(name);
  if (target.refusal.empty()) Press(target.position);
  return target.refusal;
}

void Input::Press(const glm::vec2& position) {
  Listen();
  state->fingers.Begin(kScript, position);
}

void Input::MoveTo(const glm::vec2& position) {
  state->fingers.Move(kScript, position);
}

void Input::Release() {
  state->fingers.Release(kScript);
}

void Input::HoldStick(const glm::vec2& stick) {
  state->heldStick = stick;
}

void Input::PressBack() {
  Listen();
  state->isBackComing = true;
}

// ---- typing

ITypist* ITypist::Current() {
  return state->typist.Get();
}

void ITypist::SetCurrent(Ref<ITypist> typist) {
  // Kept even when there is no window, so that a field counts as typing there too; only the
  // system's text input needs one.
  state->typist = typist;
  if (!Window::IsOpen()) return;
  if (typist) {
    SDL_StartTextInput();
  } else {
    SDL_StopTextInput();
  }
}

}  // namespace engine
