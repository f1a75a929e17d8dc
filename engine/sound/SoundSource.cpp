/*
 * Keeps track of one sound by the real clock and tells the speaker what to play. Play, PlayOnce
 * and Resume all start it through Begin, which stops the old sound first and sets the clock anew.
 * Position is worked out from that clock and not asked of the mixer, so it is the same in silence.
 */
#include "engine/sound/SoundSource.h"

#include "engine/scene/Time.h"
#include "engine/sound/Speaker.h"

namespace engine {
namespace {

const Registered<SoundSource> registeredSoundSource;

}  // namespace

HandlerList SoundSource::Handlers() {
  return engine::Handlers<&SoundSource::Pause, &SoundSource::Stop>();
}

void SoundSource::Begin(const SoundClip& clip, bool loops, double position, float speed) {
  constexpr float kFadeSeconds = 0.12f;  // quick notes ring into each other
  Speaker::Stop(voice_, kFadeSeconds);
  Stop();
  if (!clip || !IsRunning()) return;
  playing_ = clip;
  isLooping_ = loops;
  isOn_ = true;
  speed_ = speed;
  // Set back so that Position() gives `position` right away: 3 seconds in at speed 2 puts the
  // start 1.5 seconds ago.
  start_ = Time::RealNow() - position / speed;
  heardVolume_ = Volume;
  isAwaited_ = Speaker::IsOpen() && !playing_->GetSamples();
  if (!isAwaited_) voice_ = Speaker::Start(*playing_, position, loops, Group, Volume, speed);
}

void SoundSource::Play() {
  // Only Pause leaves a position above 0. If Clip has changed since, the new one starts from its
  // beginning.
  if (position_ > 0 && playing_.Name() == Clip.Name()) {
    Resume();
  } else {
    Begin(Clip, Loops, 0);
  }
}

void SoundSource::PlayOnce(const SoundClip& clip, float semitones) {
  // 12 semitones are an octave: exp2(1) = 2, twice the speed and half the time.
  Begin(clip, false, 0, std::exp2(semitones / 12));
}

void SoundSource::Pause() {
  if (!IsPlaying()) return;
  // Taken before isOn_ is cleared, as Position() would then return the old position_.
  position_ = Position();
  isOn_ = false;
  Speaker::Stop(voice_);
}

void SoundSource::Stop() {
  isOn_ = false;
  position_ = 0;
  Speaker::Stop(voice_);
}

bool SoundSource::IsPlaying() const {
  return isOn_ && (isLooping_ || Position() < playing_->Seconds());
}

double SoundSource::Position() const {
  return isOn_ ? (Time::RealNow() - start_) * speed_ : position_;
}

// What a scene brings along is worked out from here on, not when it is first heard.
void SoundSource::OnCreated() {
  if (Clip && Speaker::IsOpen()) Clip->GetSamples();
}

void SoundSource::OnEnabled() {
  if (PlaysAtOnce) Play();
}

void SoundSource::OnUpdate() {
  // The clock ran on while the samples were being made; starting at 0 again keeps the beginning
  // from being lost.
  if (isOn_ && isAwaited_ && playing_->GetSamples()) Begin(SoundClip(playing_), isLooping_, 0, speed_);
  if (heardVolume_ == Volume) return;
  heardVolume_ = Volume;
  Speaker::SetVolume(voice_, Volume);
}

void SoundSource::OnPause(bool isPaused) {
  if (isPaused && IsPlaying()) {
    Pause();
    // Remembered so that a sound paused by hand stays paused when the game goes on.
    wasInterrupted_ = true;
  } else if (!isPaused && std::exchange(wasInterrupted_, false)) {
    Resume();
  }
}

}  // namespace engine
