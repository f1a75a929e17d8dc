#include "engine/sound/Mixer.h"

#include "engine/sound/Tone.h"

namespace engine {
namespace {

constexpr float kRampSeconds = 0.006f;

float Bend(float sample) {
  constexpr float kStraight = 0.8f;
  const float over = std::abs(sample) - kStraight;
  if (over <= 0) return sample;
  return std::copysign(kStraight + (1 - kStraight) * std::tanh(over / (1 - kStraight)), sample);
}

}  // namespace

Mixer::Voice Mixer::Start(std::shared_ptr<const Samples> samples, double fromSeconds, bool loops,
                          SoundGroup group, float volume) {
  Sweep();
  const size_t count = samples->frames.size();
  auto next = static_cast<size_t>(fromSeconds * kSampleRate);
  if (loops && count > 0) next %= count;
  if (next >= count) return 0;
  const float gain = next == 0 ? volume * groups_[static_cast<size_t>(group)] : 0;
  playing_.push_back({++last_, std::move(samples), next, loops, group, volume, gain});
  return last_;
}

Mixer::Playing* Mixer::Find(Voice voice) {
  const auto found = std::ranges::find(playing_, voice, &Playing::voice);
  return found == playing_.end() ? nullptr : &*found;
}

void Mixer::Stop(Voice voice) {
  if (Playing* playing = Find(voice)) playing->isEnding = true;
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
  constexpr float kStep = 1 / (kRampSeconds * kSampleRate);
  constexpr float kScale = 1.0f / 32768;
  const auto& samples = playing.samples->frames;
  const float target = playing.isEnding ? 0 : playing.volume * groups_[static_cast<size_t>(playing.group)];
  for (size_t i = 0; i + 1 < frames.size(); i += 2) {
    playing.gain += std::clamp(target - playing.gain, -kStep, kStep);
    frames[i] += static_cast<float>(samples[playing.next].left) * playing.gain * kScale;
    frames[i + 1] += static_cast<float>(samples[playing.next].right) * playing.gain * kScale;
    if (++playing.next == samples.size()) playing.next = 0;
    playing.isOver = (playing.next == 0 && !playing.loops) || (playing.isEnding && playing.gain == 0);
    if (playing.isOver) return;
  }
}

}  // namespace engine
