#include "engine/sound/Samples.h"

#include <map>

#include "engine/sound/Room.h"
#include "engine/sound/SoundRecipe.h"

namespace engine {
namespace {

using Channel = std::vector<float>;

constexpr float kRate = kSampleRate;
constexpr float kHighestPeak = 0.85f;

float FrequencyOf(int pitch) {
  return 440 * std::exp2(static_cast<float>(pitch - 69) / 12);
}

// Each note of an instrument is worked out once, however often it is played.
class NoteShelf {
 public:
  explicit NoteShelf(const SoundRecipe& recipe) : recipe_(recipe) {}

  const Channel& Get(const SoundRecipe::Note& note) {
    const Instrument& instrument = recipe_.instruments[note.instrument];
    const float length = note.length * recipe_.BeatSeconds();
    const bool isHeld =
        std::ranges::any_of(instrument.tones, [](const Tone& tone) { return tone.Sustain > 0; });
    Channel& samples = notes_[{note.instrument, note.pitch, isHeld ? std::lround(length * 1000) : 0}];
    if (samples.empty()) {
      samples.resize(static_cast<size_t>(instrument.Duration(length) * kRate) + 1);
      for (const Tone& tone : instrument.tones) tone.Render(FrequencyOf(note.pitch), length, samples);
    }
    return samples;
  }

 private:
  const SoundRecipe& recipe_;
  std::map<std::tuple<int, int, long>, Channel> notes_;
};

// The notes come one after the other; what is longer than a loop goes round.
void Add(std::span<const float> samples, size_t start, float level, bool loops, Channel& into) {
  while (!samples.empty() && start < into.size()) {
    const size_t count = std::min(samples.size(), into.size() - start);
    for (size_t i = 0; i < count; ++i) into[start + i] += samples[i] * level;
    samples = samples.subspan(count);
    start = loops ? 0 : into.size();
  }
}

void AddRoom(Channel& channel, int spread, float amount, bool loops) {
  Room room(spread);
  if (loops) {  // what the end leaves hanging in the air
    const size_t count = std::min(channel.size(), static_cast<size_t>(kRate * 2));
    Channel tail(channel.end() - static_cast<std::ptrdiff_t>(count), channel.end());
    room.Answer(tail, amount);
  }
  room.Answer(channel, amount);
}

void FadeOut(Channel& channel) {
  const size_t count = std::min(channel.size(), static_cast<size_t>(kRate / 20));
  for (size_t i = 0; i < count; ++i) {
    channel[channel.size() - 1 - i] *= static_cast<float>(i) / static_cast<float>(count);
  }
}

// Ears hear little of the deepest tones, and more of the high ones.
class Ear {
 public:
  float Weigh(float sample) {
    deep_ += (sample - deep_) * 0.0142f;  // 100 Hz
    const float heard = sample - deep_;
    low_ += (heard - low_) * 0.193f;  // 1500 Hz
    return heard + (heard - low_) * 0.58f;
  }

 private:
  float deep_ = 0;
  float low_ = 0;
};

// In decibels: of the loudest tenth of a second, or of the whole for a loop.
float LoudnessOf(const Channel& left, const Channel& right, bool loops) {
  const size_t window = loops ? left.size() : static_cast<size_t>(kRate / 10);
  Ear leftEar;
  Ear rightEar;
  double loudest = 0;
  for (size_t start = 0; start < left.size(); start += window) {
    double power = 0;
    for (size_t i = start; i < std::min(start + window, left.size()); ++i) {
      const float a = leftEar.Weigh(left[i]);
      const float b = rightEar.Weigh(right[i]);
      power += a * a + b * b;
    }
    loudest = std::max(loudest, power);
  }
  return 10 * static_cast<float>(std::log10(std::max(loudest / static_cast<double>(window), 1e-12)));
}

float PeakOf(const Channel& channel) {
  float peak = 0;
  for (const float sample : channel) peak = std::max(peak, std::abs(sample));
  return peak;
}

int16_t Round(float sample) {
  return static_cast<int16_t>(static_cast<int>(sample * 32767 + 32768.5f) - 32768);
}

}  // namespace

Samples Samples::Render(const SoundRecipe& recipe) {
  const auto count = static_cast<size_t>(std::lround(recipe.Seconds() * kRate));
  Channel left(count);
  Channel right(count);
  NoteShelf shelf(recipe);
  for (const SoundRecipe::Note& note : recipe.notes) {
    const Channel& samples = shelf.Get(note);
    const auto start = static_cast<size_t>(note.start * recipe.BeatSeconds() * kRate);
    const float angle = (note.pan + 1) * 0.785398f;
    Add(samples, start, note.level * std::cos(angle), recipe.Loops, left);
    Add(samples, start, note.level * std::sin(angle), recipe.Loops, right);
  }
  if (recipe.Room > 0) {
    AddRoom(left, 0, recipe.Room, recipe.Loops);
    AddRoom(right, 23, recipe.Room, recipe.Loops);
  }

  if (!recipe.Loops) {
    for (Channel* channel : {&left, &right}) FadeOut(*channel);
  }

  Samples samples;
  const float wanted = std::pow(10.0f, (recipe.Loudness - LoudnessOf(left, right, recipe.Loops)) / 20);
  const float gain = std::min(wanted, kHighestPeak / std::max({PeakOf(left), PeakOf(right), 1e-6f}));
  samples.frames.resize(count);
  for (size_t i = 0; i < count; ++i) samples.frames[i] = {Round(left[i] * gain), Round(right[i] * gain)};
  return samples;
}

}  // namespace engine
