#pragma once

#include "engine/sound/Mixer.h"

namespace engine {

class Sound;

// What the player hears. Until somebody opens it, and where there is no sound device, the game is silent and
// otherwise the same.
class Speaker {
 public:
  // False when there is no device, which is written to the log.
  static bool Open();
  static bool IsOpen();
  // In place of a device: somebody takes what would be heard, left and right by turns, as fast as he likes.
  static void OpenForTaking();
  static void Take(std::span<float> frames);

  // From 0 to 1.
  static void SetVolume(SoundGroup group, float volume);
  static float Volume(SoundGroup group);

 private:
  friend class SoundSource;

  static Mixer::Voice Start(const Sound& sound, double fromSeconds, bool loops, SoundGroup group,
                            float volume, float speed);
  static void Stop(Mixer::Voice voice, float fadeSeconds = 0);
  static void SetVolume(Mixer::Voice voice, float volume);
};

}  // namespace engine
