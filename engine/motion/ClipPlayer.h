#pragma once

#include <string_view>
#include <vector>

#include "engine/motion/MotionPlayer.h"
#include "engine/motion/Playback.h"

namespace engine {

// Plays single clips of a motion file, whatever its states: "open", "close".
class ClipPlayer : public MotionPlayer {
 public:
  static auto Fields() { return MotionPlayer::Fields() + NoFields<ClipPlayer>(); }

  // From its start. False when there is no such clip.
  bool Play(std::string_view clip) { return CrossFade(clip, 0); }
  bool CrossFade(std::string_view clip, float fade = 0.3f);
  // False once the last clip has ended, and while it is held.
  bool IsPlaying() const { return !playback_.IsStill(); }

 protected:
  void Reset() override { playback_.Clear(); }
  bool Advance(float seconds, std::vector<const MotionCue*>& due) override;
  void Mix(std::vector<float>& values) override { playback_.MixInto(values); }
  bool IsForEyesOnly() const override { return playback_.IsForEyesOnly(); }
  bool IsSteady() const override { return playback_.IsSteady(); }

 private:
  Playback playback_;
};

}  // namespace engine
