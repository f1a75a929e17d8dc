#pragma once

#include <vector>

#include "engine/base/Curve.h"
#include "engine/base/WrittenTypes.h"

namespace engine {

constexpr int kSampleRate = 44100;

// One voice of an instrument: a wave, how loud it is over time, and what is filtered out of it.
struct Tone {
  enum class Shape { Sine, Triangle, Square, Saw, Noise, String };

  Shape Wave = Shape::Sine;
  float Ratio = 1;  // of the note's frequency
  float Level = 1;
  float Delay = 0;  // seconds after the note began

  float Attack = 0.002f;
  float Decay = 0.4f;    // seconds until it has died away, or fallen to `Sustain`
  float Sustain = 0;     // what stays until the note ends; without it the note rings out by itself
  float Release = 0.1f;  // seconds until it has died away then

  // Over the seconds since it began, where they are given:
  Curve Bend;           // semitones above the note
  Curve Swell;          // times the level
  Curve Below;          // keeps what lies below that frequency; as written for C4, higher for higher notes
  Curve Above;          // keeps what lies above it, likewise
  float Resonance = 0;  // 0 to 1, how much `Below` stresses its frequency

  static auto Fields() {
    return engine::Fields<&Tone::Ratio, &Tone::Level, &Tone::Delay, &Tone::Attack, &Tone::Decay,
                          &Tone::Sustain, &Tone::Release, &Tone::Bend, &Tone::Swell, &Tone::Below,
                          &Tone::Above, &Tone::Resonance>();
  }

  // How long it sounds in a note that is held for `length` seconds.
  float Duration(float length) const;
  // Adds itself to `samples`, which are long enough.
  void Render(float frequency, float length, std::vector<float>& samples) const;
};

}  // namespace engine
