#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "engine/sound/Samples.h"

namespace engine {

enum class SoundGroup : uint8_t { Effects, Music };

// Puts the sounds that play together into one. Nothing clicks: whoever is cut off, or gets another volume,
// does so within a few milliseconds. Nothing clips: what would be too loud is bent back softly.
class Mixer {
 public:
  using Voice = uint32_t;  // 0 is none

  Voice Start(std::shared_ptr<const Samples> samples, double fromSeconds, bool loops, SoundGroup group,
              float volume, float speed = 1);
  // At once; or fading, for what gives way to the next of its kind.
  void Stop(Voice voice, float fadeSeconds = 0);
  void SetVolume(Voice voice, float volume);
  void SetVolume(SoundGroup group, float volume) { groups_[static_cast<size_t>(group)] = volume; }
  // Lets go of what has ended. Apart from Mix, so that no memory is freed where time is short.
  void Sweep();

  // Fills `frames` with left and right by turns.
  void Mix(std::span<float> frames);

 private:
  struct Playing {
    Voice voice;
    std::shared_ptr<const Samples> samples;
    double next;  // between two frames when it isn't played at its own speed
    bool loops;
    SoundGroup group;
    float volume;
    float speed;
    float gain;  // on its way to the volume
    float step;  // how much of the way it goes in a frame
    bool isEnding = false;
    bool isOver = false;
  };

  Playing* Find(Voice voice);
  void Add(Playing& playing, std::span<float> frames) const;

  std::vector<Playing> playing_;
  std::array<float, 2> groups_{1, 1};
  Voice last_ = 0;
};

}  // namespace engine
