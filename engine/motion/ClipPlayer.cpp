/*
 * Plays clips found by name on a single playback. An unknown name returns false and leaves the
 * current clip alone; a negative speed counts as 0.
 */
#include "engine/motion/ClipPlayer.h"

namespace engine {
namespace {

const Registered<ClipPlayer> registeredClipPlayer;

}  // namespace

bool ClipPlayer::CrossFade(std::string_view name, float fade) {
  const MotionClip* clip = Motion ? Motion->FindClip(name) : nullptr;
  if (!clip) return false;
  playback_.Play(clip, fade);
  Wake();
  return true;
}

bool ClipPlayer::Advance(float seconds, std::vector<const MotionCue*>& due) {
  playback_.Advance(seconds, std::max(Speed, 0.0f), due);
  return IsPlaying();
}

}  // namespace engine
