/*
 * Works out one tone of a note, sample by sample, and adds it to a shared buffer. An oscillator or
 * a plucked string gives the raw wave, which passes the low filter, then the high one, and is then
 * shaped by loudness over time. The curves are looked at only every few samples, while phase,
 * filters and string carry their state from each sample to the next.
 */
#include "engine/sound/Tone.h"

#include <glm/gtc/constants.hpp>
#include <numeric>

#include "engine/base/Random.h"

namespace engine {
namespace {

constexpr float kRate = kSampleRate;
constexpr float kMiddleC = 261.63f;
constexpr float kFadeSeconds = 0.004f;  // at the very end, so that what is left doesn't click
constexpr int kControlSteps = 32;       // samples between two looks at the curves

// What is left of 1 after `time`, when nothing can be heard after `duration`.
float Fall(float time, float duration) {
  // exp(-6.9) is about 0.001, or 60 decibels down, so after `duration` a thousandth is left, and
  // after half of it about 0.03. The lower bound keeps a duration of 0 from dividing by zero.
  return std::exp(-6.9f * time / std::max(duration, 1e-4f));
}

// Takes the corner off a jump, which would sound harsh at high notes. `phase` counts from the jump.
float SoftenJump(float phase, float step) {
  // Runs from -1 right after the jump to 0 one step later, and likewise from 0 up to 1 just before
  // it. Taken from a saw, it brings both sides of the jump to 0, where they meet.
  if (phase < step) {
    const float t = phase / step;
    return t + t - t * t - 1;
  }
  if (phase > 1 - step) {
    const float t = (phase - 1) / step;
    return t * t + t + t + 1;
  }
  return 0;
}

class Oscillator {
 public:
  Oscillator(Tone::Shape shape, float frequency) : shape_(shape), chance_(std::lround(frequency * 100)) {}

  float Next(float frequency) {
    if (shape_ == Tone::Shape::Noise) return chance_.Value() * 2 - 1;
    // More than half a turn per sample can't be told from a lower tone. Adding up the phase keeps
    // the wave whole while the frequency bends.
    const float step = std::min(frequency / kRate, 0.5f);
    phase_ += step;
    phase_ -= std::floor(phase_);
    switch (shape_) {
      case Tone::Shape::Triangle: return 1 - 4 * std::abs(phase_ - 0.5f);
      case Tone::Shape::Saw: return 2 * phase_ - 1 - SoftenJump(phase_, step);
      case Tone::Shape::Square: {
        // A square jumps up at 0 and down at 0.5, so the second jump needs a phase of its own: 0.6
        // counts as 0.1 after it, 0.4 as 0.9.
        const float half = phase_ < 0.5f ? phase_ + 0.5f : phase_ - 0.5f;
        return (phase_ < 0.5f ? 1.0f : -1.0f) + SoftenJump(phase_, step) - SoftenJump(half, step);
      }
      default: return std::sin(phase_ * glm::two_pi<float>());
    }
  }

 private:
  Tone::Shape shape_;
  float phase_ = 0;
  Random chance_;
};

// A plucked string: a short noise that runs round and round, a little duller each time.
class PluckedString {
 public:
  // One round of the line is one swing. The averaging in Next delays by half a sample, which is
  // taken off here: 441 Hz needs 100 samples, so delay_ is 99.5. keep_ is chosen so that a
  // thousandth is left after `decay` seconds: at 220 Hz and 1 second it is about 0.969 a round.
  PluckedString(float frequency, float decay)
      : delay_(kRate / frequency - 0.5f),
        keep_(std::pow(0.001f, 1 / (frequency * std::max(decay, 0.01f)))),
        line_(static_cast<size_t>(delay_) + 3) {
    Random chance{static_cast<uint64_t>(frequency * 16)};  // strings struck together aren't one loud string
    float last = 0;
    for (float& sample : line_) sample = last = (last + chance.Value() * 2 - 1) / 2;
    // What isn't a swing would stay in the loop longest of all, and push the loudspeaker aside.
    const auto heard = line_.end() - static_cast<std::ptrdiff_t>(std::lround(delay_));
    // Only the part that Next will read counts, which is the end of the line.
    const float middle = std::accumulate(heard, line_.end(), 0.0f) / std::round(delay_);
    for (float& sample : line_) sample -= middle;
  }

  float Next() {
    const auto whole = static_cast<size_t>(delay_);
    const float part = delay_ - static_cast<float>(whole);
    // The delay is seldom a whole number, so the value is taken between two neighbours; otherwise
    // high strings would be out of tune.
    const float now = std::lerp(Back(whole), Back(whole + 1), part);
    // The mean of two neighbours weakens fast swings more than slow ones, which makes the string
    // duller with each round.
    const float sample = keep_ * (now + last_) / 2;
    last_ = now;
    line_[next_] = sample;
    next_ = (next_ + 1) % line_.size();
    return sample * 2;
  }

 private:
  // The size is added first, as an unsigned difference can't go below 0.
  float Back(size_t samples) const { return line_[(next_ + line_.size() - samples) % line_.size()]; }

  float delay_;
  float keep_;
  float last_ = 0;
  std::vector<float> line_;
  size_t next_ = 0;
};

// Splits a sound at a frequency.
class Filter {
 public:
  // Changes only the factors and not the state, so it can be called while a sound runs through.
  // The frequency stays below half the sample rate, where the tangent would grow without end, and
  // the damping goes from 2 down to 0.1, never to 0, where the filter would ring on.
  void Tune(float frequency, float resonance) {
    const float g = std::tan(glm::pi<float>() * std::clamp(frequency, 10.0f, kRate * 0.45f) / kRate);
    damping_ = 2 - 1.9f * std::clamp(resonance, 0.0f, 1.0f);
    a1_ = 1 / (1 + g * (g + damping_));
    a2_ = g * a1_;
    a3_ = g * a2_;
  }
  void Add(float sample) {
    const float v3 = sample - second_;
    band_ = a1_ * first_ + a2_ * v3;
    below = second_ + a2_ * first_ + a3_ * v3;
    above = sample - damping_ * band_ - below;
    first_ = 2 * band_ - first_;
    second_ = 2 * below - second_;
  }

  float below = 0;
  float above = 0;

 private:
  float damping_ = 2, a1_ = 0, a2_ = 0, a3_ = 0;
  float first_ = 0, second_ = 0, band_ = 0;
};

}  // namespace

float Tone::Duration(float length) const {
  // Without Sustain the length of the note doesn't matter. With it, a note of 1 second and a
  // Release of 0.1 sound for 1.1, and one shorter than Attack is held until that is over.
  const float ringing = Sustain > 0 ? std::max(length, Attack) + Release : Attack + Decay;
  // After a last key of 0 nothing more can be heard, so the tone may end there.
  const bool isSwellEnding = !Swell.IsEmpty() && Swell.Keys().back().value == 0;
  return Delay + (isSwellEnding ? std::min(ringing, Swell.Keys().back().position) : ringing);
}

void Tone::Render(float frequency, float length, std::vector<float>& samples) const {
  const float duration = Duration(length) - Delay;
  const auto first = static_cast<size_t>(Delay * kRate);
  const auto count = static_cast<size_t>(duration * kRate);
  // Moves the filters along with the note: for C5 they lie twice as high as written.
  const float brightness = frequency / kMiddleC;
  Oscillator oscillator(Wave, frequency);
  std::optional<PluckedString> string;
  if (Wave == Shape::String) string.emplace(frequency * Ratio, Decay);
  Filter low;
  Filter high;
  float bent = frequency * Ratio;
  float swell = 1;
  for (size_t i = 0; i < count && first + i < samples.size(); ++i) {
    const float time = static_cast<float>(i) / kRate;
    // True for the first sample too, so the filters are tuned before anything is added to them.
    if (i % kControlSteps == 0) {
      if (!Bend.IsEmpty()) bent = frequency * Ratio * std::exp2(Bend.At(time) / 12);
      if (!Swell.IsEmpty()) swell = Swell.At(time);
      if (!Below.IsEmpty()) low.Tune(Below.At(time) * brightness, Resonance);
      if (!Above.IsEmpty()) high.Tune(Above.At(time) * brightness, 0);
    }
    float sample = string ? string->Next() : oscillator.Next(bent);
    if (!Below.IsEmpty()) {
      low.Add(sample);
      sample = low.below;
    }
    if (!Above.IsEmpty()) {
      high.Add(sample);
      sample = high.above;
    }
    // Rises evenly, then falls towards Sustain: with 0.25, it is 0.25 + 0.75 * Fall.
    float loudness = time < Attack ? time / Attack : Sustain + (1 - Sustain) * Fall(time - Attack, Decay);
    // A string dies away by itself, and would do so twice with Decay applied here.
    if (string) loudness = std::min(time / Attack, 1.0f);
    if (Sustain > 0 && time > length) loudness *= Fall(time - length, Release);
    loudness *= std::min((duration - time) / kFadeSeconds, 1.0f);
    // Added and not assigned, as other tones and notes share the buffer.
    samples[first + i] += sample * loudness * swell * Level;
  }
}

}  // namespace engine
