#include "engine/sound/Mixer.h"

#include "engine/sound/Tone.h"

namespace engine {
namespace {

constexpr float kRampSeconds = 0.006f;
constexpr float kStep = 1 / (kRampSeconds * kSampleRate);

float Bend(float sample) {
  constexpr float kStraight = 0.8f;
  const float over = std::abs(sample) - kStraight;
  if (over <= 0) return sample;
  return std::copysign(kStraight + (1 - kStraight) * std::tanh(over / (1 - kStraight)), sample);
}

}  // namespace

Mixer::Voice Mixer::Start(std::shared_ptr<const Samples> samples, double fromSeconds, bool loops,
                          SoundGroup group, float volume, float speed) {
  Sweep();
  const size_t count = samples->frames.size();
  auto next = static_cast<size_t>(fromSeconds * kSampleRate);
  if (loops && count > 0) next %= count;
  if (next >= count) return 0;
  const float gain = next == 0 ? volume * groups_[static_cast<size_t>(group)] : 0;
  playing_.push_back(
      {++last_, std::move(samples), static_cast<double>(next), loops, group, volume, speed, gain, kStep});
  return last_;
}

Mixer::Playing* Mixer::Find(Voice voice) {
  const auto found = std::ranges::find(playing_, voice, &Playing::voice);
  return found == playing_.end() ? nullptr : &*found;
}

void Mixer::Stop(Voice voice, float fadeSeconds) {
  Playing* playing = Find(voice);
  if (!playing || playing->isEnding) return;
  playing->isEnding = true;
  if (fadeSeconds > kRampSeconds) playing->step = playing->gain / (fadeSeconds * kSampleRate);
}

void Mixer::SetVolume(Voice voice, float volume) {
  if (Playing* playing = Find(voice)) playing->volume = volume;
}

void Mixer::Sweep() {
  std::erase_if(playing_, [](const Playing& playing) { return playing.isOver; });
}

void Mixer::Mix(std::span<float> frames) {
  std::ranges::fill(frames, 0.0f);
  for (Playing& playing : playing_) {
    if (!playing.isOver) Add(playing, frames);
  }
  for (float& sample : frames) sample = Bend(sample);
}

void Mixer::Add(Playing& playing, std::span<float> frames) const {
  constexpr float kScale = 1.0f / 32768;
  const auto& samples = playing.samples->frames;
  const auto count = static_cast<double>(samples.size());
  const float target = playing.isEnding ? 0 : playing.volume * groups_[static_cast<size_t>(playing.group)];
  for (size_t i = 0; i + 1 < frames.size(); i += 2) {
    playing.gain += std::clamp(target - playing.gain, -playing.step, playing.step);
    const auto place = static_cast<size_t>(playing.next);
    const auto part = static_cast<float>(playing.next - static_cast<double>(place));
    const size_t after = place + 1 < samples.size() ? place + 1 : playing.loops ? 0 : place;
    const auto mix = [&](int16_t a, int16_t b) {
      return (static_cast<float>(a) * (1 - part) + static_cast<float>(b) * part) * playing.gain * kScale;
    };
    frames[i] += mix(samples[place].left, samples[after].left);
    frames[i + 1] += mix(samples[place].right, samples[after].right);
    playing.next += playing.speed;
    const bool isThrough = playing.next >= count;
    if (isThrough) playing.next -= count;
    playing.isOver = (isThrough && !playing.loops) || (playing.isEnding && playing.gain <= 0);
    if (playing.isOver) return;
  }
}

}  // namespace engine
