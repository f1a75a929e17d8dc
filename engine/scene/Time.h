#pragma once

#include <cstdint>

namespace engine {

// The game's time. The loop moves it on once a frame; tests and scripts do so as fast as they like.
class Time {
 public:
  // What one physics step lasts. Walking speeds are authored as multiples of it.
  static constexpr float kFixedStep = 1.0f / 30;

  static int64_t Frame() { return state.frame; }
  // Game seconds: they stand still while the scale is 0.
  static double Now() { return state.now; }
  static float Delta() { return state.delta; }
  // Real seconds since the start, as the loop counts them.
  static double RealNow() { return state.realNow; }
  static float RealDelta() { return state.realDelta; }
  static float SmoothDelta() { return state.smoothDelta; }

  static float Scale() { return state.scale; }
  static void SetScale(float scale) { state.scale = scale < 0 ? 0 : scale; }

  // Begins the next frame, `seconds` after the last one. Long gaps count as a third of a second of game time,
  // so that nobody jumps through a wall after the program was stopped.
  static void Advance(double seconds);
  // How many physics steps are due in this frame.
  static int TakeFixedSteps();
  static void Reset() { state = {}; }

 private:
  struct State {
    int64_t frame = 0;
    double now = 0;
    double realNow = 0;
    double fixedRest = 0;
    float delta = 0;
    float realDelta = 0;
    float smoothDelta = 0;
    float scale = 1;
  };
  static State state;
};

}  // namespace engine
