#pragma once

#include "engine/scene/Component.h"
#include "engine/sound/Mixer.h"
#include "engine/sound/Sound.h"

namespace engine {

// Plays one sound at a time; an old one fades quickly under a new one. It keeps time by the game's clock,
// whether anybody listens or not, and also while the game's time stands still.
class SoundSource : public Component {
 public:
  static auto Fields() {
    return engine::Fields<&SoundSource::Clip, &SoundSource::Loops, &SoundSource::Volume, &SoundSource::Group,
                          &SoundSource::PlaysAtOnce>();
  }
  static HandlerList Handlers();

  SoundClip Clip;
  bool Loops = false;  // takes effect with the next Play
  float Volume = 1;
  SoundGroup Group = SoundGroup::Effects;
  bool PlaysAtOnce = false;  // whenever it is enabled

  // `Clip` from its start; after a pause it goes on in place.
  void Play();
  // A sound in between, which leaves `Clip` and `Loops` as they are. It can be played some semitones higher,
  // and is that much shorter then.
  void PlayOnce(const SoundClip& clip, float semitones = 0);
  void Pause();
  void Stop();

  bool IsPlaying() const;
  // Seconds into the sound; a loop counts on.
  double Position() const;

  void OnCreated() override;
  void OnEnabled() override;
  void OnUpdate() override;
  void OnDisabled() override { Stop(); }
  void OnPause(bool isPaused) override;

 private:
  void Begin(const SoundClip& clip, bool loops, double position, float speed = 1);
  void Resume() { Begin(SoundClip(playing_), isLooping_, position_, speed_); }

  SoundClip playing_;
  bool isLooping_ = false;
  bool isOn_ = false;
  double start_ = 0;  // on the real clock, while it is on
  float speed_ = 1;
  double position_ = 0;  // while it isn't
  float heardVolume_ = 1;
  bool wasInterrupted_ = false;  // by a pause of the whole game
  Mixer::Voice voice_ = 0;
  bool isAwaited_ = false;  // as long as its samples are being worked out
};

}  // namespace engine
